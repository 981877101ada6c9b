#pragma once

#include "engine/stage/DrawFilter.h"

class Fields;

namespace ui {

// Cuts a picture along a line, and keeps what lies to the right of someone looking along the line. Pictures
// with borders stay whole.
class UIMeshSlicer final : public DrawFilter {
public:
    void Visit(Fields& f);

    // In the object's own coordinates; the angle in degrees, counter-clockwise from the right.
    void SetSliceLocal(Vec2 position, float angle);

    void Show(Graphic& graphic, Painter& painter, Rect room) const override;

private:
    Vec2 _sliceLocalPosition;
    float _sliceLocalAngle = 90;
    bool _invert = false;
};

}  // namespace ui
