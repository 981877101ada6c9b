#pragma once

#include "engine/stage/Graphic.h"
#include "engine/stage/ViewFiller.h"

#include <string>

namespace ui {

// A pattern that moves endlessly behind a panel. It makes itself as large as the panel's diagonal, so that it
// covers the panel however it is turned.
class PanningUI final : public Graphic {
public:
    void Visit(Fields& f);
    void SetScale();

    std::string_view Picture() const override { return _texName; }
    void SetPicture(std::string_view picture) override { _texName = picture; }
    void Draw(Painter& painter, Rect room) override;

    Vec2 repeatCount{1, 1};  // how many pictures stand side by side and one above another
    Vec2 scroll;             // in pictures a second
    Vec2 offset;

private:
    void Update(float deltaTime) override;

    std::string _texName;
    OptionalRef<Object> _rectTransform;        // what is made large enough; its own object if there is none
    OptionalRef<Object> _parentRectTransform;  // what has to be covered
    bool _isScaled = false;
};

// Has no behaviour. View files may name it.
class Panner_v2 final : public Component {};

}  // namespace ui
