#include "engine/core/Color.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

std::string ToText(Color color) {
    const auto byte = [](float part) {
        return static_cast<unsigned>(std::lround(std::clamp(part, 0.f, 1.f) * 255));
    };
    const std::string code = fmt::format("#{:02X}{:02X}{:02X}", byte(color.r), byte(color.g), byte(color.b));
    return color.a < 1 ? code + fmt::format("{:02X}", byte(color.a)) : code;
}
