#include "scene/CameraBounds.h"

#include "engine/stage/Object.h"
#include "foundation/ObjectPool.h"

#include <algorithm>

namespace scene {

namespace {

constexpr float effectSeconds = 6;  // of the celebration when the whole valley is open

}  // namespace

CameraBoundsVariants::CameraBoundsVariants(const definitions::Valley::Camera& camera, float unit)
    : _variants(camera.variants), _start(camera.start), _unit(unit) {
    if (_variants.empty()) {
        _variants.push_back(camera);
    }
}

const CameraBoundsVariant* CameraBoundsVariants::SetVariant(int index) {
    const int last = static_cast<int>(_variants.size()) - 1;
    const auto wanted = static_cast<std::size_t>(std::clamp(index, 0, last));
    if (_current && *_current >= wanted) {
        return nullptr;
    }
    _current = wanted;
    return &Current();
}

bool CameraBoundsVariants::ContainsQuarter(int id) const {
    return std::ranges::count(Current().quarters, id) > 0;
}

void CameraBoundsVariants::SpawnFx(foundation::ObjectPool& pool, const CameraBoundsVariant& variant) const {
    const std::string_view effect = variant.is3x3 ? "OpenFx3x3" : "OpenFx2x2";
    for (const Vec2 place : variant.openFx) {
        pool.Recycle(&pool.Spawn(effect, *Owner().Parent(), place * _unit), effectSeconds);
    }
}

void EndOfLevelView::SetBounds(float lowerBound) {
    Owner().SetWorldPosition({Owner().WorldPosition().x, lowerBound});
}

}  // namespace scene
