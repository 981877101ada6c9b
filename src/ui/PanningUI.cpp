#include "ui/PanningUI.h"

#include "ui/UIVectorGraphics.h"

#include <cmath>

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

// Draws picture by picture, because none can be drawn beyond its own edge. Those at the sides are cut.
void PanningUI::Draw(Painter& painter, Rect room) {
    if (repeatCount.x <= 0 || repeatCount.y <= 0) {
        return;
    }
    const Rect shown{offset.x, offset.y, repeatCount.x, repeatCount.y};
    const auto inRoom = [&](Vec2 at) {
        return room.At({(at.x - shown.x) / shown.width, (at.y - shown.y) / shown.height});
    };
    UIVectorGraphics::Corners corners;
    for (float y = std::floor(shown.y); y < shown.Top(); ++y) {
        for (float x = std::floor(shown.x); x < shown.Right(); ++x) {
            const Rect part = Intersection(shown, {x, y, 1, 1});
            UIVectorGraphics::AddQuad(corners, Rect::Between(inRoom(part.Lower()), inRoom(part.Upper())),
                                      part + Vec2{-x, -y}, color);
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
