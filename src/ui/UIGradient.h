#pragma once

#include "engine/stage/Gradient.h"

class Fields;

namespace ui {

// A colour for each corner. The `top` colours belong to the lower edge: the views rely on that.
class UIGradient final : public Gradient {
public:
    void Visit(Fields& f);
    Color At(Vec2 place, Rect shape) const override;

    Color topLeftColor{0, 0, 0};
    Color topRightColor;
    Color botLeftColor{0, 0, 0};
    Color botRightColor;
};

// From `botColor` up to `topColor` as the screen shows it, however the object is turned.
class UIGradientWorld final : public Gradient {
public:
    void Visit(Fields& f);
    Color At(Vec2 place, Rect shape) const override;

    Color topColor;
    Color botColor{0, 0, 0};
};

}  // namespace ui
