#pragma once

#include "definitions/Valley.h"
#include "engine/stage/Component.h"

#include <optional>

namespace foundation {
class ObjectPool;
}

namespace scene {

using CameraBoundsVariant = definitions::Valley::Bounds;

// The part of the valley that the camera may show. A level with more buildings shows a larger part.
class CameraBoundsVariants final : public Component {
public:
    CameraBoundsVariants(const definitions::Valley::Camera& camera, float unit);

    // Only a greater index than before counts, and one beyond the last means the last. Null when nothing has
    // changed.
    const CameraBoundsVariant* SetVariant(int index);
    void Reset() { _current.reset(); }  // the next index counts, whatever it is

    // The variant that was set last; before that, the first one.
    const CameraBoundsVariant& Current() const { return _variants[_current.value_or(0)]; }
    Rect Plane() const { return Rect::Between(Current().min, Current().max); }
    float GetLowerBound() const { return Current().min.y; }
    float GetCurrentZoom() const { return Current().maxZoom; }
    Vec2 GetCurrentCutScenePosition() const { return Current().cutScene; }
    bool ContainsQuarter(int id) const;
    Vec2 CameraStartPos() const { return _start; }

    // Celebrates that the whole valley is open.
    void SpawnFx(foundation::ObjectPool& pool, const CameraBoundsVariant& variant) const;

private:
    std::vector<CameraBoundsVariant> _variants;
    Vec2 _start;
    float _unit;
    std::optional<std::size_t> _current;
};

// Stands at the lower edge of the valley.
class EndOfLevelView final : public Component {
public:
    void SetBounds(float lowerBound);
};

}  // namespace scene
