#pragma once

#include "engine/core/Type.h"

namespace app {

// Every class that a view file may name after a plus.
TypeList Components();

}  // namespace app
