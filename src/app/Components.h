#pragma once

#include "engine/core/Type.h"

namespace app {

// Every class that a view file may name behind a plus.
TypeList Components();

}  // namespace app
