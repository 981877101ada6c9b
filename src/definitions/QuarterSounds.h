#pragma once

#include "engine/core/Geometry.h"

#include <span>
#include <string>
#include <vector>

class Fields;
struct EnumName;

namespace definitions {

enum class SoundQuartersEnum { None, CityQuarter, ElectricityQuarter, OpeningQuarter };
std::span<const EnumName> NamesOf(SoundQuartersEnum);

// Straight lines between points sorted by x; before the first and after the last it stays level.
using Curve = std::vector<Vec2>;
float ValueAt(const Curve& curve, float x);

// What a part of the town sounds like. Nothing uses it yet.
struct QuarterSoundModel {
    void Visit(Fields& f);

    SoundQuartersEnum soundQuartersEnum{};
    Curve volumeByZoom;  // of the camera
    Curve volumeByDistanceToCenter;
    std::string soundData;  // the name of its sound
};

}  // namespace definitions
