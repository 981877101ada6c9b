#pragma once

#include "engine/stage/DrawFilter.h"
#include "engine/stage/ViewFiller.h"

namespace ui {

class BezierSpline;

// Bends the text of its label: each letter stands on the curve that passes over or under it.
class UICurvedLabel final : public DrawFilter {
public:
    void Visit(Fields& f);

    void Show(Graphic& graphic, Painter& painter, Rect room) const override;

private:
    OptionalRef<BezierSpline> _spline;  // without one the text stays straight
};

}  // namespace ui
