#include "engine/core/Fields.h"

#include "engine/core/Geometry.h"

namespace detail {

void VisitVector(Fields& fields, Vec2& value) { fields.Parts(value.x, value.y); }
void VisitVector(Fields& fields, Vec2i& value) { fields.Parts(value.x, value.y); }
void VisitVector(Fields& fields, Vec3& value) { fields.Parts(value.x, value.y, value.z); }
void VisitVector(Fields& fields, Vec4& value) { fields.Parts(value.x, value.y, value.z, value.w); }
void VisitVector(Fields& fields, Rotation& value) {
    const Rotation before = value.Normalized();
    Rotation visited = before;
    fields.Parts(visited.x, visited.y, visited.z);
    if (visited != before) {
        value = visited.Normalized();
    }
}

}  // namespace detail
