#pragma once

#include "engine/core/Promise.h"
#include "engine/draw/Bitmap.h"

class Loop;

namespace foundation {

// What the player sees at the end of this frame.
Promise<Bitmap> CaptureScreenshot(Loop& loop);

}  // namespace foundation
