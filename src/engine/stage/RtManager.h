#pragma once

#include "engine/core/Geometry.h"
#include "engine/draw/Bitmap.h"

#include <string>

class Kit;
class Loop;

// Takes pictures of the screen for views to show, such as what lies behind a window. Each is known by the
// name that Graphic::SetPicture takes, until it is freed.
class RtManager final {
public:
    RtManager(Loop& loop, Kit& kit) : _loop(loop), _kit(kit) {}

    std::string LockRt(Bitmap bitmap);  // as large as the screen when it is shown
    void FreeRt(std::string& name);     // empties the name; an empty one is allowed

    // A picture of the screen as it is now. It replaces the one that `result` names.
    void MakeScreenShot(std::string& result);
    void MakeBlurredScreenShot(std::string& result);

    // No larger than `maxSize`, in its own proportions.
    static Bitmap ResizeImage(const Bitmap& src, Vec2i maxSize);
    static Bitmap GetScaled(const Bitmap& src, Vec2i size);  // exactly this size

    float blurInterpolation = 1;  // by how much the radius grows with each iteration, in pixels
    int blurIterations = 1;
    int blurScale = 4;  // the blurred picture is this many times smaller

private:
    Loop& _loop;
    Kit& _kit;
};
