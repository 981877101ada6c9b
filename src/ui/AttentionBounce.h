#pragma once

#include "engine/motion/Tween.h"

namespace ui {

// Lets its object jump twice and rest for a while, again and again, while it is on. At first it is off. The
// view says how far it stretches, because it has to stay within its button.
class AttentionBounce final : public Component {
public:
    void Visit(Fields& f);

private:
    void Created() override { SetOn(false); }
    void Enabled() override;
    void Disabled() override;

    float _strength = 1;  // how far it stretches
    Tween _tween;
};

}  // namespace ui
