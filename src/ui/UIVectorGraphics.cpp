#include "ui/UIVectorGraphics.h"

#include "engine/core/Fields.h"

#include <utility>

namespace ui {

void UIVectorGraphics::VisitTexture(Fields& f) { f("texture", _texture); }

void UIVectorGraphics::AddQuad(Corners& corners, const Painter::Corner (&around)[4]) {
    corners.insert(corners.end(), {around[0], around[1], around[2], around[2], around[3], around[0]});
}

void UIVectorGraphics::AddQuad(Corners& corners, Rect room, Rect part, Color color) {
    const auto corner = [&](Vec2 side) { return Painter::Corner{room.At(side), part.At(side), color}; };
    AddQuad(corners, {corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0})});
}

void UIVectorGraphics::RebuildIfNeeded() {
    if (std::exchange(_needUpdateGeometry, false)) {
        corners.clear();
        Rebuild(corners);
    }
}

void UIVectorGraphics::Draw(Painter& painter, Rect) {
    RebuildIfNeeded();
    if (!corners.empty()) {
        painter.Shape(_texture, corners, look);
    }
}

}  // namespace ui
