#pragma once

#include "engine/stage/Component.h"

// Scales everything in its object, so that a part of the interface fits the shape of the screen. The object
// fills its parent.
class CanvasScaler final : public Component {
public:
    // 0: it is as wide as the design, with more room on a taller screen. 1: it is as tall as the design, and
    // everything grows with the screen. Values between them mix the two.
    void SetMatchWidthOrHeight(float match);
    float MatchWidthOrHeight() const { return _match; }

private:
    void Created() override { Fit(); }
    void LayoutDone() override { Fit(); }
    void Fit() const;

    float _match = 0;
};
