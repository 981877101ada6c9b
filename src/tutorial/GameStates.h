#pragma once

#include "definitions/TutorialTriggers.h"

struct Type;

namespace tutorial {

// The class of a screen that the tutorial names.
const Type& ClassOf(definitions::GameStatesEnum state);

}  // namespace tutorial
