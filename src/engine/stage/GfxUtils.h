#pragma once

#include "engine/core/Geometry.h"

// Shapes of screens, as the longer side divided by the shorter: a phone has the same one however it is held.
enum class AspectRatio { Aspect_4_3, Aspect_16_10, Aspect_16_9, Aspect_20_9 };

float AspectValue(AspectRatio aspect);
float CurrentAspectRatio(Vec2 screen);

// Where the screen stands between two shapes: 0 at the first or before it, 1 at the second or beyond it.
float AspectRatioK(AspectRatio aspect1, AspectRatio aspect2, Vec2 screen);
