#pragma once

#include "engine/core/Failure.h"

#include <stdexcept>

namespace ui {

// Somebody else leads the camera now. Whoever waited for it has to know; nothing is wrong.
struct CameraTaken final : std::runtime_error, QuietFailure {
    using runtime_error::runtime_error;
};

}  // namespace ui
