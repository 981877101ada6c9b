#include "definitions/QuarterSounds.h"

#include "engine/core/Fields.h"

#include <algorithm>

using namespace definitions;

namespace {

constexpr EnumName quarterNames[] = {
    {"None", 0}, {"CityQuarter", 1}, {"ElectricityQuarter", 2}, {"OpeningQuarter", 3}};

}  // namespace

std::span<const EnumName> definitions::NamesOf(SoundQuartersEnum) { return quarterNames; }

float definitions::ValueAt(const Curve& curve, float x) {
    const auto next = std::ranges::upper_bound(curve, x, {}, &Vec2::x);
    if (next == curve.begin() || next == curve.end()) {
        return curve.empty() ? 0 : next == curve.end() ? curve.back().y : next->y;
    }
    const Vec2 last = *std::prev(next);
    return last.y + (next->y - last.y) * (x - last.x) / (next->x - last.x);
}

void QuarterSoundModel::Visit(Fields& f) {
    f("_soundQuartersEnum", soundQuartersEnum)("_volumeByZoom", volumeByZoom);
    f("_volumeByDistanceToCenter", volumeByDistanceToCenter)("_soundData", soundData);
}
