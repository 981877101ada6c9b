#include "ui/UIGradient.h"

#include "engine/core/Fields.h"
#include "engine/stage/Object.h"

#include <algorithm>

namespace ui {

namespace {

float PartOf(float value, float from, float length) {
    return length > 0 ? std::clamp((value - from) / length, 0.f, 1.f) : 0;
}

}  // namespace

void UIGradient::Visit(Fields& f) {
    f("topLeftColor", topLeftColor)("topRightColor", topRightColor);
    f("botLeftColor", botLeftColor)("botRightColor", botRightColor);
}

Color UIGradient::At(Vec2 place, Rect shape) const {
    const float x = PartOf(place.x, shape.x, shape.width);
    const float y = PartOf(place.y, shape.y, shape.height);
    return Mix(Mix(topLeftColor, topRightColor, x), Mix(botLeftColor, botRightColor, x), y);
}

void UIGradientWorld::Visit(Fields& f) { f("topColor", topColor)("botColor", botColor); }

Color UIGradientWorld::At(Vec2 place, Rect shape) const {
    const Matrix toWorld = Owner().ToRoot();
    const Rect whole = Bounds(toWorld, shape);
    return Mix(botColor, topColor, PartOf((toWorld * place).y, whole.y, whole.height));
}

}  // namespace ui

template<>
Type Describe<ui::UIGradient>() {
    return Class<ui::UIGradient>("Ui.UIGradient");
}
template<>
Type Describe<ui::UIGradientWorld>() {
    return Class<ui::UIGradientWorld>("Ui.UIGradientWorld");
}
