#include "foundation/Range.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace foundation {

namespace {

template<class R>
void VisitEnds(Fields& fields, R& range) {
    fields.Ends(range.min, range.max);
    if (range.min > range.max) {
        std::swap(range.min, range.max);
    }
}

}  // namespace

int Range::GetMiddle() const {
    return static_cast<int>(std::nearbyint((static_cast<double>(min) + max) / 2));
}

float Range::Lerp(float part) const {
    return static_cast<float>(min) + static_cast<float>(max - min) * std::clamp(part, 0.f, 1.f);
}

int Range::GetRandom(IRandom& random) const { return random.Int(min, max); }

int Range::GetRandom(IRandom& random, int step) const {
    return step < 1 ? 0 : random.Int(min / step, max / step) * step;
}

std::string Range::ToString() const {
    return min == max ? fmt::format("[{}]", min) : fmt::format("[{}, {}]", min, max);
}

float RangeF::Lerp(float part) const { return min + (max - min) * std::clamp(part, 0.f, 1.f); }

float RangeF::GetK(float x) const { return Length() == 0 ? 0 : std::clamp((x - min) / Length(), 0.f, 1.f); }

float RangeF::ClampDelta(float x, float delta) const { return Clamp(x + delta) - x; }

float RangeF::GetRandom(IRandom& random) const { return random.Float(min, max); }

std::string RangeF::ToString() const { return fmt::format("[{:.3f}, {:.3f}]", min, max); }

void VisitField(Fields& fields, Range& range) { VisitEnds(fields, range); }
void VisitField(Fields& fields, RangeF& range) { VisitEnds(fields, range); }

}  // namespace foundation
