#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Promise.h"
#include "engine/draw/Bitmap.h"

#include <optional>
#include <string>

class Camera;
class Loop;

namespace foundation {

// What the player sees at the end of this frame.
Promise<Bitmap> CaptureScreenshot(Loop& loop);

// Saves at once what one of the loop's cameras alone sees, or would see from another position.
bool ExportScreenToPng(Loop& loop, Camera& camera, const std::string& path,
                       std::optional<Vec2> cameraPosition = std::nullopt);

}  // namespace foundation
