#pragma once

#include "shell/UIWindow.h"

namespace tutorial {

// Darkens the screen behind a hint.
class BlackoutScreenView final : public shell::UIWindow {
public:
    bool IsModalWindow() const override { return false; }
};

}  // namespace tutorial
