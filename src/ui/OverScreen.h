#pragma once

#include "engine/stage/Component.h"

namespace ui {

// Covers the same part of the screen as the main screen, whatever its object belongs to: what lies in it
// stands where it would on the main screen, even while its window is still opening.
class OverScreen final : public Component {
private:
    void Created() override;
    void LateUpdate(float deltaTime) override;

    Ref<Object> _screen;
};

}  // namespace ui
