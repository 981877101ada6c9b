#pragma once

#include "definitions/TutorialTriggers.h"

class Scope;
struct Type;

namespace tutorial {

// The class of a screen that the tutorial names; null while that is still to come.
const Type* FindState(const Scope& scope, definitions::GameStatesEnum state);

}  // namespace tutorial
