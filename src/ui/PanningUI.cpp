#include "ui/PanningUI.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace ui {

void PanningUI::Visit(Fields& f) {
    f("texName", _texName)("repeatCount", repeatCount)("scroll", scroll)("offset", offset);
    f("rectTransform", _rectTransform)("parentRectTransform", _parentRectTransform);
}

void PanningUI::SetScale() {
    const Vec2 covered = (_parentRectTransform ? *_parentRectTransform : Owner()).Bounds().Size();
    const float diagonal = std::hypot(covered.x, covered.y);
    if (diagonal == 0) {
        return;  // nothing has been laid out yet
    }
    _isScaled = true;
    (_rectTransform ? *_rectTransform : Owner()).place.size = {diagonal, diagonal};
}

void PanningUI::Update(float deltaTime) {
    if (!_isScaled) {
        SetScale();
    }
    offset = offset + scroll * deltaTime;
}

// Picture by picture, as none can be drawn beyond its own edge. Those at the sides are cut.
void PanningUI::Draw(Painter& painter, Rect room) {
    if (repeatCount.x <= 0 || repeatCount.y <= 0) {
        return;
    }
    const Rect shown{offset.x, offset.y, repeatCount.x, repeatCount.y};
    std::vector<Painter::Corner> corners;
    for (float y = std::floor(shown.y); y < shown.Top(); ++y) {
        for (float x = std::floor(shown.x); x < shown.Right(); ++x) {
            const Vec2 lower = Max(shown.Lower(), Vec2{x, y});
            const Vec2 upper = Min(shown.Upper(), Vec2{x + 1, y + 1});
            const auto add = [&](Vec2 at) {
                const Vec2 side{(at.x - shown.x) / shown.width, (at.y - shown.y) / shown.height};
                corners.push_back({room.At(side), at - Vec2{x, y}, color});
            };
            for (const Vec2 at :
                 {lower, Vec2{lower.x, upper.y}, upper, lower, upper, Vec2{upper.x, lower.y}}) {
                add(at);
            }
        }
    }
    painter.Shape(_texName, corners, look);
}

}  // namespace ui

template<>
Type Describe<ui::PanningUI>() {
    return Class<ui::PanningUI>("Ui.PanningUI");
}
template<>
Type Describe<ui::Panner_v2>() {
    return Class<ui::Panner_v2>("Ui.Panner_v2");
}
