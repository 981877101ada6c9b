#include "shell/FillProgress.h"

#include <algorithm>
#include <cmath>

namespace shell {

Tween FillProgress(Object& filled, float value, AnimDirection moves, float seconds, Ease ease) {
    constexpr float leastChange = 2;
    float& part = filled.place.part.x;
    const float target = std::clamp(value, 0.f, 1.f);
    const float frame = filled.Parent()->Bounds().width;  // 0 before the first layout
    const bool isMoving = KillTweens(filled);             // perhaps towards another value
    if (frame > 0 && std::abs(target - part) * frame < leastChange) {
        if (isMoving) {
            part = target;
        }
        return {};
    }
    const AnimDirection direction = target > part ? AnimDirection::Forward : AnimDirection::Back;
    if (seconds > 0 && int(moves) & int(direction)) {
        return Tween(ChangeValue(
            filled, part, target, seconds, [&part](float now) { part = now; }, ease));
    }
    part = target;
    return {};
}

}  // namespace shell
