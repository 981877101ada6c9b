#pragma once

#include "engine/stage/Graphic.h"

#include <string>

class Fields;

namespace ui {

// A film on one picture, which is divided into cells of the same size: from the lower left one to the right,
// then upwards.
class TextureSheetAnimation final : public Graphic {
public:
    void Visit(Fields& f);
    int Frame() const { return _frame; }

    std::string_view Picture() const override { return _texName; }
    void SetPicture(std::string_view picture) override { _texName = picture; }
    void Draw(Painter& painter, Rect room) override;

private:
    void Enabled() override;
    void Update(float deltaTime) override;

    std::string _texName;
    Vec2i _dimensions{2, 2};
    float _fps = 30;
    int _startFrame = 0;
    int _frame = 0;
    float _animationTime = 0;
};

// Repeats a picture all over its object.
class TextureTiling final : public Graphic {
public:
    void Visit(Fields& f);

    std::string_view Picture() const override { return _texName; }
    void SetPicture(std::string_view picture) override { _texName = picture; }
    void Draw(Painter& painter, Rect room) override;

private:
    std::string _texName;
    Vec2 _textureSize{1, 1};  // that one repetition covers
};

}  // namespace ui
