#pragma once

#include "engine/stage/ViewFiller.h"
#include "ui/UIVectorGraphics.h"

namespace ui {

class BezierSpline;

// A band that lies along a curve from its beginning up to some part of it, such as rails that grow. The
// picture repeats along the way; its left end is where a repeat begins.
class UISplineMeshStrip final : public UIVectorGraphics {
public:
    void Visit(Fields& f);

    const BezierSpline& Line() const { return *_spline; }

    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float part);  // of the length; steps too small to be seen are skipped

private:
    struct Section {
        Vec2 left;
        Vec2 right;
    };

    void Rebuild(Corners& corners) override;
    Section SectionAt(float distance, const Matrix& toOwn) const;

    Ref<BezierSpline> _spline;
    float _startOffset = 0;  // cut off at both ends; this and all below in its own units
    float _endOffset = 0;
    float _width = 64;
    float _vertexStepSize = 64;  // along the way: shorter steps make rounder bends
    float _uvScale = 1;          // steps for one picture
    Vec2 _positionOffset;
    float _fillAmount = 1;
};

}  // namespace ui
