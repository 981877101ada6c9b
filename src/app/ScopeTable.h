#pragma once

#include "engine/core/Scope.h"

#include <span>
#include <string_view>

namespace app {

// One line in the table of a scope: a class by its name, without its room.
struct Member {
    std::string_view name;
    Scope::As how = Scope::As::MadeOnUse;
};

// Fills a scope with the classes: first those that its table names, in that order. The table is
// complete before the game is: a name without a class is passed over, and so is a class that needs something
// which nobody has written yet.
void Install(Scope& scope, std::span<const Member> table, const TypeList& classes);

// The classes that a table names, in its order.
TypeList NamedIn(std::span<const Member> table, const TypeList& classes);
TypeList Without(const TypeList& classes, const TypeList& some);

}  // namespace app
