#include "foundation/RuntimeScreenshotMaker.h"

#include "engine/stage/Loop.h"

namespace foundation {

Promise<Bitmap> CaptureScreenshot(Loop& loop) {
    Deferred<Bitmap> picture;
    Promise<Bitmap> taken = picture.Get();
    AtFrameEnd([&loop, picture = std::move(picture)]() mutable { picture.Complete(loop.Picture()); });
    return taken;
}

}  // namespace foundation
