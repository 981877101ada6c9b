#pragma once

#include "engine/core/Promise.h"
#include "engine/stage/ViewFiller.h"
#include "ui/UIVectorGraphics.h"

namespace ui {

class BezierSpline;

// A dotted line along a curve. Its dots can change their colour one after another, as if somebody walked
// there.
class UISplinePath final : public UIVectorGraphics {
public:
    void Visit(Fields& f);

    Promise<> FillPathWithAnim();  // done when the first dot has its new colour; the others follow
    void FillPathInstant(bool isFilled);
    void StopAnimation();  // all dots go back to how they were, and the promise is done
    bool IsFilled() const { return _isFilled; }

private:
    struct PointData {
        Color color;
        float delaySec = 0;  // before it begins to change
        float animK = 0;     // how far it has changed
    };

    void Disabled() override { StopAnimation(); }
    void Update(float deltaTime) override;
    void Rebuild(Corners& corners) override;
    void ResetPoints();
    void ShowColors();
    bool Step(float seconds);  // false when all have changed
    Color ColorAt(float part) const { return Mix(_emptyColor, _filledColor, part) * color; }

    Ref<BezierSpline> _spline;
    Vec2 _pointSize{32, 32};
    float _startOffset = 0;  // cut off at both ends
    float _endOffset = 0;
    float _stepSize = 64;  // from dot to dot
    float _stepDelaySec = .5f;
    Color _emptyColor;
    Color _filledColor;

    std::vector<PointData> _points;
    Deferred<> _animation;
    bool _isAnimationPlayed = false;
    bool _isFilled = false;
};

}  // namespace ui
