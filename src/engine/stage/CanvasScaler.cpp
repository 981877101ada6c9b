#include "engine/stage/CanvasScaler.h"

#include "engine/stage/Camera.h"
#include "engine/stage/Object.h"

#include <cmath>

void CanvasScaler::SetMatchWidthOrHeight(float match) {
    _match = match;
    Fit();
}

void CanvasScaler::Fit() const {
    const Rect screen = Owner().Parent()->Bounds();
    if (screen.Empty()) {
        return;  // not laid out yet
    }
    const float scale = std::pow(screen.height / designSize.y, _match);
    const Vec2 beyond = screen.Size() * (1 - 1 / scale) / 2;
    Owner().scale = {scale, scale};
    Owner().place.inset = {beyond.x, beyond.y, beyond.x, beyond.y};
}

template<>
Type Describe<CanvasScaler>() {
    return Class<CanvasScaler>("Engine.CanvasScaler");
}
