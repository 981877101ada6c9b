#include "ui/UISplineMeshStrip.h"

#include "ui/BezierSpline.h"

#include <algorithm>
#include <cmath>

namespace ui {

namespace {

constexpr float leastLength = .001f;
constexpr float leastChange = .01f;

// The curve is made of short straight lines. A direction taken over more than one of them has no kinks.
constexpr float nearby = 2;

Vec2 DirectionAt(const Spline& curve, float distance) {
    const float length = curve.Length();
    const Vec2 way = curve.Point((distance + nearby) / length) - curve.Point((distance - nearby) / length);
    return way.Length() > 0 ? way / way.Length() : Vec2{1, 0};
}

}  // namespace

void UISplineMeshStrip::Visit(Fields& f) {
    VisitTexture(f);
    f("spline", _spline)("startOffset", _startOffset)("endOffset", _endOffset)("width", _width);
    f("vertexStepSize", _vertexStepSize)("uvScale", _uvScale)("positionOffset", _positionOffset);
    f("fillAmount", _fillAmount);
}

void UISplineMeshStrip::SetFillAmount(float part) {
    part = std::clamp(part, 0.f, 1.f);
    const bool isEnd = part == 0 || part == 1;  // both ends are always reached
    if (part != _fillAmount && (isEnd || std::abs(part - _fillAmount) >= leastChange)) {
        _fillAmount = part;
        ForceRebuildGeometry();
    }
}

UISplineMeshStrip::Section UISplineMeshStrip::SectionAt(float distance, const Matrix& toOwn) const {
    const Spline& curve = _spline->Curve();
    const Vec2 way = toOwn.Turn(DirectionAt(curve, distance));
    const Vec2 toLeft = Vec2{-way.y, way.x} / std::max(way.Length(), leastLength) * (_width / 2);
    const Vec2 middle = toOwn * curve.Point(distance / curve.Length()) + _positionOffset;
    return {middle + toLeft, middle - toLeft};
}

// Each step has corners of its own, because a picture can't go on beyond its end.
void UISplineMeshStrip::Rebuild(Corners& corners) {
    if (!_spline || _spline->Curve().Length() <= 0) {
        return;
    }
    const Matrix toOwn = _spline->To(Owner());
    const float zoom = std::max(toOwn.right.Length(), leastLength);  // distances are in the curve's units
    const float length = _spline->Curve().Length();
    const float start = _startOffset / zoom;
    const float end = start + _fillAmount * (length - _endOffset / zoom - start);
    const float step = std::max(leastLength, _vertexStepSize) / zoom;
    const float picture = step * std::max(leastLength, _uvScale);
    for (int repeat = 0; start + picture * static_cast<float>(repeat) < end; ++repeat) {
        const float first = start + picture * static_cast<float>(repeat);
        const float last = std::min(first + picture, end);
        for (float from = first; from < last - leastLength; from += step) {
            const float to = std::min(from + step, last);
            const float u[] = {(from - first) / picture, (to - first) / picture};
            const Section here = SectionAt(from, toOwn);
            const Section next = SectionAt(to, toOwn);
            AddQuad(corners, {{here.right, {u[0], 0}, color},
                              {here.left, {u[0], 1}, color},
                              {next.left, {u[1], 1}, color},
                              {next.right, {u[1], 0}, color}});
        }
    }
}

}  // namespace ui

template<>
Type Describe<ui::UISplineMeshStrip>() {
    return Class<ui::UISplineMeshStrip>("Ui.UISplineMeshStrip");
}
