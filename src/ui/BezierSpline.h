#pragma once

#include "engine/motion/Spline.h"
#include "engine/stage/Component.h"

#include <vector>

class Fields;

namespace ui {

// A curve on the stage, in the coordinates of its object, for things that lie along it. The view file writes
// its points as x,y,x,y: the first end, then two handles and an end for each piece.
class BezierSpline final : public Component {
public:
    void Visit(Fields& f);

    const Spline& Curve() const { return _curve; }
    Matrix To(const Object& other) const;  // from its coordinates to those of another object

private:
    void Created() override;

    std::vector<float> _points;
    Spline _curve;
};

}  // namespace ui
