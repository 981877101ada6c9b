#include "engine/core/Geometry.h"

Rotation Rotation::Normalized() const {
    const auto normalized = [](float angle) {
        const float rest = std::fmod(angle, 360.f);
        return rest < 0 ? rest + 360 : rest;
    };
    return {normalized(x), normalized(y), normalized(z)};
}
