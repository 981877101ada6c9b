#include "ui/BezierSpline.h"

#include "engine/core/Fields.h"
#include "engine/stage/Object.h"

namespace ui {

void BezierSpline::Visit(Fields& f) { f("points", _points); }

void BezierSpline::Created() {
    std::vector<Vec2> points;
    for (std::size_t i = 0; i + 1 < _points.size(); i += 2) {
        points.push_back({_points[i], _points[i + 1]});
    }
    _curve = Spline::Bezier(points);
}

Matrix BezierSpline::To(const Object& other) const {
    return &other == &Owner() ? Matrix() : other.ToRoot().Inverse() * Owner().ToRoot();
}

}  // namespace ui

template<>
Type Describe<ui::BezierSpline>() {
    return Class<ui::BezierSpline>("Ui.BezierSpline");
}
