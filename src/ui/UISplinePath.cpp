#include "ui/UISplinePath.h"

#include "ui/BezierSpline.h"

#include <algorithm>
#include <utility>

namespace ui {

namespace {

constexpr float leastStep = .001f;
constexpr std::size_t cornersOfPoint = 6;

}  // namespace

void UISplinePath::Visit(Fields& f) {
    VisitTexture(f);
    f("spline", _spline)("pointSize", _pointSize)("startOffset", _startOffset)("endOffset", _endOffset);
    f("stepSize", _stepSize)("stepDelaySec", _stepDelaySec);
    f("emptyColor", _emptyColor)("filledColor", _filledColor);
}

Promise<> UISplinePath::FillPathWithAnim() {
    StopAnimation();
    _isFilled = false;
    RebuildIfNeeded();
    ResetPoints();
    _isAnimationPlayed = true;
    return _animation.Get();
}

void UISplinePath::FillPathInstant(bool isFilled) {
    StopAnimation();
    _isFilled = isFilled;
    ResetPoints();
}

void UISplinePath::StopAnimation() {
    if (std::exchange(_isAnimationPlayed, false)) {
        ResetPoints();
        std::exchange(_animation, {}).Complete();
    }
}

void UISplinePath::Update(float deltaTime) {
    if (_isAnimationPlayed && !Step(deltaTime)) {
        _isAnimationPlayed = false;
        _isFilled = true;
    }
}

bool UISplinePath::Step(float seconds) {
    bool hasChanged = false;
    bool hasEnded = _points.empty();
    for (PointData& point : _points) {
        point.delaySec -= point.delaySec > 0 ? seconds : 0;
        if (point.delaySec <= 0 && point.animK >= 1) {
            hasEnded = true;
            continue;
        }
        hasChanged = true;
        if (point.delaySec <= 0) {
            point.animK = std::min(point.animK + seconds, 1.f);
            point.color = ColorAt(point.animK);
        }
    }
    ShowColors();
    if (hasEnded) {
        std::exchange(_animation, {}).Complete();
    }
    return hasChanged;
}

void UISplinePath::ResetPoints() {
    for (std::size_t i = 0; i < _points.size(); ++i) {
        _points[i] = {ColorAt(_isFilled ? 1 : 0), _stepDelaySec * static_cast<float>(i), 0};
    }
    ShowColors();
}

void UISplinePath::ShowColors() {
    for (std::size_t i = 0; i < corners.size(); ++i) {
        corners[i].color = _points[i / cornersOfPoint].color;
    }
}

void UISplinePath::Rebuild(Corners& built) {
    const float length = _spline ? _spline->Curve().Length() : 0;
    if (length <= 0) {
        return;
    }
    const Matrix toOwn = _spline->To(Owner());
    const float zoom = std::max(toOwn.right.Length(), leastStep);  // distances are in the curve's units
    const float step = std::max(leastStep, _stepSize) / zoom;
    const float end = length - _endOffset / zoom;
    for (float at = _startOffset / zoom; built.empty() || at <= end; at += step) {
        const Vec2 middle = toOwn * _spline->Curve().Point(at / length);
        AddQuad(built, Rect::Around(middle, _pointSize), {0, 0, 1, 1}, color);
    }
    const std::size_t count = built.size() / cornersOfPoint;
    if (count != _points.size()) {
        _points.resize(count);
        ResetPoints();
    }
    ShowColors();
}

}  // namespace ui

template<>
Type Describe<ui::UISplinePath>() {
    return Class<ui::UISplinePath>("Ui.UISplinePath");
}
