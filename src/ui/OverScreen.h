#pragma once

#include "engine/stage/Component.h"

namespace ui {

// Covers the part of the screen that the main screen has, whatever its object belongs to: what lies in it
// stands where it would stand there, also while its window is still on its way.
class OverScreen final : public Component {
private:
    void Created() override;
    void LateUpdate(float deltaTime) override;

    Ref<Object> _screen;
};

}  // namespace ui
