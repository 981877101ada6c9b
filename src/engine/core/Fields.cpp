#include "engine/core/Fields.h"

#include "engine/core/Geometry.h"

#include <cmath>

namespace detail {

void VisitVector(Fields& fields, Vec2& value) {
    float parts[] = {value.x, value.y};
    fields.Vector(parts);
    value = {parts[0], parts[1]};
}

void VisitVector(Fields& fields, Vec2i& value) {
    float parts[] = {static_cast<float>(value.x), static_cast<float>(value.y)};
    fields.Vector(parts);
    value = {static_cast<int>(std::lround(parts[0])), static_cast<int>(std::lround(parts[1]))};
}

void VisitVector(Fields& fields, Vec3& value) {
    float parts[] = {value.x, value.y, value.z};
    fields.Vector(parts);
    value = {parts[0], parts[1], parts[2]};
}

}  // namespace detail
