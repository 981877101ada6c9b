#include "ui/AspectRatioScaler.h"

#include "engine/core/Fields.h"
#include "engine/stage/CanvasScaler.h"
#include "engine/stage/GfxUtils.h"
#include "engine/stage/Stage.h"

#include <algorithm>

namespace ui {

void AspectRatioScaler::Visit(Fields& f) {
    f("matchWidthOrHeight43", _matchWidthOrHeight43)("matchWidthOrHeight1610", _matchWidthOrHeight1610);
    f("matchWidthOrHeight169", _matchWidthOrHeight169);
}

void AspectRatioScaler::UpdateAspectRatio() {
    using enum AspectRatio;
    const Vec2 screen = Owner().OnStage().window;
    const float wider = AspectRatioK(Aspect_4_3, Aspect_16_10, screen);
    const float widest = AspectRatioK(Aspect_16_10, Aspect_16_9, screen);
    const float match = wider < .5f    ? _matchWidthOrHeight43
                        : widest < .5f ? _matchWidthOrHeight1610
                                       : _matchWidthOrHeight169;
    Owner().Require<CanvasScaler>().SetMatchWidthOrHeight(std::clamp(match, 0.f, 1.f));
}

}  // namespace ui

template<>
Type Describe<ui::AspectRatioScaler>() {
    return Class<ui::AspectRatioScaler>("Ui.AspectRatioScaler");
}
