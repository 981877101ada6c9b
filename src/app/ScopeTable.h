#pragma once

#include "engine/core/Type.h"

#include <span>
#include <string_view>

namespace app {

// The classes that a table names without their rooms, in its order. A name without a class is a mistake.
TypeList NamedIn(std::span<const std::string_view> table, const TypeList& classes);

TypeList Without(const TypeList& classes, const TypeList& some);

// Fills a scope. Classes that lack something they need are logged and left out, so that the rest can run.
void Install(Scope& scope, const TypeList& classes);

}  // namespace app
