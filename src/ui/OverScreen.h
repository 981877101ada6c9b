#pragma once

#include "engine/stage/Component.h"

namespace ui {

// Lays its object over the same part of the screen as the main screen, whatever window it belongs to, even
// while that window is still opening.
class OverScreen final : public Component {
private:
    void Created() override;
    void LateUpdate(float deltaTime) override;

    Ref<Object> _screen;
};

}  // namespace ui
