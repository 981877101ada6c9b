#include "engine/core/Fields.h"

#include "engine/core/Geometry.h"

namespace detail {

void VisitVector(Fields& fields, Vec2& value) { fields.Parts(value.x, value.y); }
void VisitVector(Fields& fields, Vec2i& value) { fields.Parts(value.x, value.y); }
void VisitVector(Fields& fields, Vec3& value) { fields.Parts(value.x, value.y, value.z); }

}  // namespace detail
