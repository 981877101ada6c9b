#pragma once

#include "engine/stage/Component.h"

// Shows all that is in its object larger or smaller, so that a part of the interface fits the shape of the
// screen. The object fills its parent.
class CanvasScaler final : public Component {
public:
    // 0: it is as wide as the design, on a higher screen there is more room in it. 1: it is as high as the
    // design, and everything grows with the screen. Between them: something of both.
    void SetMatchWidthOrHeight(float match);
    float MatchWidthOrHeight() const { return _match; }

private:
    void Created() override { Fit(); }
    void LayoutDone() override { Fit(); }
    void Fit() const;

    float _match = 0;
};
