#pragma once

#include "engine/motion/Tween.h"

namespace ui {

// Lets its object jump twice and rest for a while, again and again, as long as it is there. Off at first.
class AttentionBounce final : public Component {
private:
    void Created() override { SetOn(false); }
    void Enabled() override;
    void Disabled() override;

    Tween _tween;
};

}  // namespace ui
