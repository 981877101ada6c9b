#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float swing = 1.70158f;  // how far Back overshoots: a tenth

float Back(float t) { return t * t * ((swing + 1) * t - swing); }

float Bounce(float t) {  // the way of a ball, from its fall to its rest
    constexpr float strength = 7.5625f;
    constexpr float third = 2.75f;
    if (t < 1 / third) {
        return strength * t * t;
    }
    if (t < 2 / third) {
        t -= 1.5f / third;
        return strength * t * t + .75f;
    }
    if (t < 2.5f / third) {
        t -= 2.25f / third;
        return strength * t * t + .9375f;
    }
    t -= 2.625f / third;
    return strength * t * t + .984375f;
}

float Elastic(float t) {
    return t <= 0 || t >= 1 ? t : std::exp2(-10 * t) * std::sin((t - .075f) * 2 * pi / .3f) + 1;
}

// The same curve forwards in the first half and turned round in the second.
template<class F>
float BothWays(F in, float t) {
    return t < .5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

}  // namespace

float Eased(Ease ease, float t) {
    const auto sine = [](float x) { return 1 - std::cos(x * pi / 2); };
    const auto quad = [](float x) { return x * x; };
    const auto cubic = [](float x) { return x * x * x; };
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::InSine:
            return sine(t);
        case Ease::OutSine:
            return 1 - sine(1 - t);
        case Ease::InOutSine:
            return BothWays(sine, t);
        case Ease::InQuad:
            return quad(t);
        case Ease::OutQuad:
            return 1 - quad(1 - t);
        case Ease::InOutQuad:
            return BothWays(quad, t);
        case Ease::InCubic:
            return cubic(t);
        case Ease::OutCubic:
            return 1 - cubic(1 - t);
        case Ease::InOutCubic:
            return BothWays(cubic, t);
        case Ease::InBack:
            return Back(t);
        case Ease::OutBack:
            return 1 - Back(1 - t);
        case Ease::InOutBack:
            return BothWays(Back, t);
        case Ease::InElastic:
            return 1 - Elastic(1 - t);
        case Ease::OutElastic:
            return Elastic(t);
        case Ease::InBounce:
            return 1 - Bounce(1 - t);
        case Ease::OutBounce:
            return Bounce(t);
    }
    return t;
}
