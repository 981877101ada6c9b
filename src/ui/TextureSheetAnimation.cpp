#include "ui/TextureSheetAnimation.h"

#include "engine/core/Expect.h"
#include "engine/core/Fields.h"
#include "ui/UIVectorGraphics.h"

#include <cmath>

namespace ui {

void TextureSheetAnimation::Visit(Fields& f) {
    f("texName", _texName)("dimensions", _dimensions)("fps", _fps)("startFrame", _startFrame);
}

void TextureSheetAnimation::Enabled() {
    Expect(_dimensions.x > 0 && _dimensions.y > 0 && _fps > 0, "A film needs cells and a speed.");
    _animationTime = 0;
    _frame = _startFrame;
}

void TextureSheetAnimation::Update(float deltaTime) {
    _animationTime += deltaTime * _fps;
    const float steps = std::floor(_animationTime);
    _animationTime -= steps;
    _frame = (_frame + static_cast<int>(steps)) % (_dimensions.x * _dimensions.y);
}

void TextureSheetAnimation::Draw(Painter& painter, Rect room) {
    const Vec2 cell{1 / static_cast<float>(_dimensions.x), 1 / static_cast<float>(_dimensions.y)};
    const Vec2 at{static_cast<float>(_frame % _dimensions.x), static_cast<float>(_frame / _dimensions.x)};
    UIVectorGraphics::Corners corners;
    UIVectorGraphics::AddQuad(corners, room, {at.x * cell.x, at.y * cell.y, cell.x, cell.y}, color);
    painter.Shape(_texName, corners, look);
}

void TextureTiling::Visit(Fields& f) { f("texName", _texName)("textureSize", _textureSize); }

void TextureTiling::Draw(Painter& painter, Rect room) {
    if (_textureSize.x <= 0 || _textureSize.y <= 0) {
        return;
    }
    UIVectorGraphics::Corners corners;
    for (float y = room.y; y < room.Top(); y += _textureSize.y) {
        for (float x = room.x; x < room.Right(); x += _textureSize.x) {
            // The last ones are cut off.
            const Vec2 size = Min(_textureSize, room.Upper() - Vec2{x, y});
            UIVectorGraphics::AddQuad(corners, {x, y, size.x, size.y},
                                      {0, 0, size.x / _textureSize.x, size.y / _textureSize.y}, color);
        }
    }
    painter.Shape(_texName, corners, look);
}

}  // namespace ui

template<>
Type Describe<ui::TextureSheetAnimation>() {
    return Class<ui::TextureSheetAnimation>("Ui.TextureSheetAnimation");
}
template<>
Type Describe<ui::TextureTiling>() {
    return Class<ui::TextureTiling>("Ui.TextureTiling");
}
