#include "engine/core/Color.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

std::string ToText(Color color) {
    const auto byte = [](float part) {
        return static_cast<unsigned>(std::lround(std::clamp(part, 0.f, 1.f) * 255));
    };
    char code[10];
    std::snprintf(code, sizeof code, "#%02X%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b),
                  byte(color.a));
    return {code, color.a < 1 ? 9u : 7u};
}
