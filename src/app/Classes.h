#pragma once

#include "engine/core/Type.h"

namespace app {

// Everything that scopes are made of, from all rooms. Each room has one list of its classes; a new one is a
// line in it, and a class that is to live longer than a level also stands in the table of the application.
const TypeList& Classes();

// The features that install themselves.
TypeList Modules();

}  // namespace app
