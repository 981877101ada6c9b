#include "foundation/RuntimeScreenshotMaker.h"

#include "engine/stage/Loop.h"

namespace foundation {

Promise<Bitmap> CaptureScreenshot(Loop& loop) {
    Deferred<Bitmap> picture;
    Promise<Bitmap> taken = picture.Get();
    AtFrameEnd([&loop, picture = std::move(picture)]() mutable { picture.Complete(loop.Picture()); });
    return taken;
}

bool ExportScreenToPng(Loop& loop, Camera& camera, const std::string& path,
                       std::optional<Vec2> cameraPosition) {
    const Cameras before = loop.cameras;
    for (Camera* one : {&loop.cameras.world, &loop.cameras.ui, &loop.cameras.overlay}) {
        one->on = one == &camera;
    }
    camera.position = cameraPosition.value_or(camera.position);
    const Bitmap picture = loop.Picture();
    loop.cameras = before;
    return WritePng(picture, path);
}

}  // namespace foundation
