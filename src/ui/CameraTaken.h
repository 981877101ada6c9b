#pragma once

#include "engine/core/Failure.h"

#include <stdexcept>

namespace ui {

// Something else leads the camera now. The caller that waited for it has to know, but nothing is wrong.
struct CameraTaken final : std::runtime_error, QuietFailure {
    using runtime_error::runtime_error;
};

}  // namespace ui
