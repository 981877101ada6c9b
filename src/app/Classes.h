#pragma once

#include "engine/core/Type.h"

namespace app {

// What is there for the whole run of the program.
TypeList ProgramClasses();

// What the rooms are made of. Each has one list, and a new class is a line in it. The order counts where
// several are called in turn: each frame, or when all of a kind are asked.
TypeList FeatureClasses();

// The features that install themselves.
TypeList Modules();

}  // namespace app
