#include "engine/stage/GfxUtils.h"

#include <algorithm>

float AspectValue(AspectRatio aspect) {
    constexpr float values[] = {4 / 3.f, 16 / 10.f, 16 / 9.f, 20 / 9.f};
    return values[static_cast<int>(aspect)];
}

float CurrentAspectRatio(Vec2 screen) { return std::max(screen.x, screen.y) / std::min(screen.x, screen.y); }

float AspectRatioK(AspectRatio aspect1, AspectRatio aspect2, Vec2 screen) {
    if (aspect1 == aspect2) {
        return 0;
    }
    const float first = AspectValue(aspect1);
    return std::clamp((CurrentAspectRatio(screen) - first) / (AspectValue(aspect2) - first), 0.f, 1.f);
}
