#pragma once

#include "definitions/Valley.h"
#include "engine/stage/Component.h"

#include <optional>

namespace foundation {
class ObjectPool;
}

namespace scene {

using CameraBoundsVariant = definitions::Valley::Bounds;

// How far the camera may go: which part of the valley can be seen. A level with more buildings gets a larger
// one.
class CameraBoundsVariants final : public Component {
public:
    CameraBoundsVariants(const definitions::Valley::Camera& camera, float unit);

    // The greatest index counts, and one beyond the last means the last. Null when nothing has changed.
    const CameraBoundsVariant* SetVariant(int index);
    void Reset() { _current.reset(); }  // the next one counts, whatever it is

    // Of the present one; before there is any, of the first.
    const CameraBoundsVariant& Current() const { return _variants[_current.value_or(0)]; }
    Rect Plane() const { return Rect::Between(Current().min, Current().max); }
    float GetLowerBound() const { return Current().min.y; }
    Vec2 CameraStartPos() const { return _start; }

    // Celebrates that all of it is open.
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
