#pragma once

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "engine/stage/Place.h"

#include <map>
#include <string>
#include <string_view>

class Localisation;

// One piece of the art kit, in logical units around its own 0,0.
struct Piece {
    Rect box;
    Insets borders;  // of a piece that is stretched; they keep their size
    bool stretches = false;
    bool stands = false;  // its 0,0 is a point on the ground and not a corner
};

// What layout has to know about pictures and letters before anything is drawn.
class IArt {
public:
    virtual ~IArt() = default;
    virtual const Piece* Find(std::string_view picture) const = 0;  // null when there is none
    virtual float Width(std::string_view text, float size) const = 0;
};

// The colours that view files call by name.
class Palette {
public:
    explicit Palette(std::string_view table);

    // "#rrggbb", "#rrggbbaa" or a name; white and false for anything else.
    bool Find(std::string_view name, Color& color) const;
    Color Get(std::string_view name) const;

private:
    std::map<std::string, Color, std::less<>> _colors;
};

// What every picture and label of a stage draws upon.
struct Looks {
    const IArt& art;
    const Palette& colors;
    Localisation& texts;
};
