#pragma once

#include "engine/motion/Tween.h"

class Label;

namespace ui {

// Lets something bounce to draw the eye, and rest for `delay` seconds before it does so again.
Tween PlayScaleAnimation(Object& object, float multiplier, int loops, float duration, Ease ease, float delay);

// Lets a number that has just changed jump once.
void Bump(Object& object);

// Fades the outline around the letters.
Tween DoFade(Label& target, float endValue, float duration);

}  // namespace ui
