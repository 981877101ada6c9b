#pragma once

#include "engine/core/Type.h"

namespace app {

// The classes that exist for the whole run of the program.
TypeList ProgramClasses();

// The classes of the rooms. Each room has one list, and a new class is a line in it. The order matters where
// several are called in turn: each frame, or when all of a kind are asked.
TypeList FeatureClasses();

// The features that install themselves.
TypeList Modules();

}  // namespace app
