#pragma once

#include "engine/draw/Atlas.h"

#include <map>
#include <string>
#include <string_view>
#include <tuple>

class Letters;

// Lines of text as rasters, in the sizes in which they are seen.
class TextLines {
public:
    struct Line {
        std::shared_ptr<Raster> raster;
        Vec2i start;  // the left end of the baseline, counted from the upper left corner
    };

    TextLines(const Letters& letters, Atlas& atlas) : _letters(letters), _atlas(atlas) {}

    const Line& Find(std::string_view text, float pixels, float outline);
    void Clean();  // after the atlas has forgotten something

private:
    const Letters& _letters;
    Atlas& _atlas;
    std::map<std::tuple<std::string, float, float>, Line, std::less<>> _lines;
};
