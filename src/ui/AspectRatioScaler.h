#pragma once

#include "engine/stage/Component.h"

class Fields;

namespace ui {

// Decides how large the interface is on a narrow phone or a wide tablet: tells the canvas scaler of the same
// object whether width or height counts on a screen of this shape.
class AspectRatioScaler final : public Component {
public:
    void Visit(Fields& f);

    void UpdateAspectRatio();

private:
    void Created() override { UpdateAspectRatio(); }
    void RectChanged() override { UpdateAspectRatio(); }

    // 0: the width counts, 1: the height. `UIRoot.view` sets them.
    float _matchWidthOrHeight43 = 1;
    float _matchWidthOrHeight1610 = .5f;
    float _matchWidthOrHeight169 = 0;
};

}  // namespace ui
