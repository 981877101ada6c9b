#pragma once

#include "engine/motion/Tween.h"

namespace shell {

// In which direction a bar moves; in the other one it jumps.
enum class AnimDirection { None = 0, Forward = 1, Back = 2, Both = 3 };

// Fills a bar up to a part of its width, from 0 to 1. `filled` lies stretched in the bar's frame. A change
// that nobody would see, of less than 2 units, does nothing but end what still moves the bar. Without a
// movement the tween is empty.
Tween FillProgress(Object& filled, float value, AnimDirection moves = AnimDirection::Forward,
                   float seconds = .3f, Ease ease = Ease::Linear);

}  // namespace shell
