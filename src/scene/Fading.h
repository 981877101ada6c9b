#pragma once

#include "scene/Shown.h"

namespace scene {

constexpr float fadeSeconds = .3f;  // in which food and goods at a farm and on the cart fade in and out

// Fades an object in, or fades it out and then hides it. A new call takes over from one that still runs.
void Fade(Object* object, bool shown, bool animated);

}  // namespace scene
