#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Promise.h"
#include "engine/draw/Bitmap.h"

#include <optional>
#include <string>

class Camera;
class Loop;

// Nothing uses these functions yet.
namespace foundation {

// A picture of the screen at the end of this frame.
Promise<Bitmap> CaptureScreenshot(Loop& loop);

// Saves at once the picture of a single camera of the loop, if wanted from another position.
bool ExportScreenToPng(Loop& loop, Camera& camera, const std::string& path,
                       std::optional<Vec2> cameraPosition = std::nullopt);

}  // namespace foundation
