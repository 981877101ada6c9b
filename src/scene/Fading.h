#pragma once

#include "scene/Shown.h"

namespace scene {

constexpr float fadeSeconds = .3f;  // in which food and goods at a farm and on the cart fade in and out

// Lets something come or go, and hides it in the end. The last call counts, also while it still moves.
void Fade(Object* object, bool shown, bool animated);

}  // namespace scene
