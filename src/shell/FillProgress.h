#pragma once

#include "engine/motion/Tween.h"

namespace shell {

// In which direction a bar moves; in the other one it jumps.
enum class AnimDirection { None = 0, Forward = 1, Back = 2, Both = 3 };

// Fills a bar to a fraction of its width, from 0 to 1. `filled` lies stretched in the bar's frame. A change
// too small to be seen, of less than 2 units, only ends a movement that is still going on. When the bar
// doesn't move, the tween is empty.
Tween FillProgress(Object& filled, float value, AnimDirection moves = AnimDirection::Forward,
                   float seconds = .3f, Ease ease = Ease::Linear);

}  // namespace shell
