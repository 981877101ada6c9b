#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float swing = 1.70158f;  // how far Back overshoots: a tenth

float Back(float t) { return t * t * ((swing + 1) * t - swing); }

// The same curve, forwards in the first half and reversed in the second.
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
    }
    return t;
}
