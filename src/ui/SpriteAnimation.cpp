#include "ui/SpriteAnimation.h"
#include "engine/core/Fields.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Object.h"

namespace ui {

void SpriteAnimation::Visit(Fields& f) {
    f("sprites", _sprites)("framePerSeconds", _framePerSeconds)("isEnabled", _isEnabled);
}

// At most one step per frame: a slow frame delays the pictures, and none is left out.
void SpriteAnimation::Update(float deltaTime) {
    _since += deltaTime;
    if (!_isEnabled || _sprites.empty()) {
        return;
    }
    if (_framePerSeconds != 0 && _since >= 1 / _framePerSeconds) {
        _curFrame = (_curFrame + 1) % _sprites.size();
        _since = 0;
    }
    Owner().GetGraphic()->SetPicture(_sprites[_curFrame]);
}

}  // namespace ui

template<>
Type Describe<ui::SpriteAnimation>() {
    return Class<ui::SpriteAnimation>("Ui.SpriteAnimation");
}
