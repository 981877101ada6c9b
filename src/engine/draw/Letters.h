#pragma once

#include "engine/core/Geometry.h"
#include "engine/draw/Bitmap.h"

#include <memory>
#include <string_view>

class Folder;

// The letters of the game. The font is Dosis; characters that it lacks come from Noto Sans, with Chinese ones
// on the same baseline.
class Letters {
public:
    explicit Letters(const Folder& assets);
    ~Letters();

    float Width(std::string_view text, float size) const;

    struct Line {
        Bitmap bitmap;
        Vec2i start;  // the left end of the baseline, counted from the upper left corner
    };

    // White, to be coloured when it is shown. With an outline, the letters are that much wider on each side.
    Line Draw(std::string_view text, float size, float outline) const;

private:
    struct Fonts;
    std::unique_ptr<Fonts> _fonts;
};
