#pragma once

#include "engine/core/Geometry.h"

#include <string>
#include <string_view>

// One piece of the art kit, in logical units around its own 0,0.
struct Piece {
    Rect box;
    Insets borders;  // of a piece that is stretched; they keep their size
    bool stretches = false;
    std::string pressed;  // the picture that replaces it under a finger
    bool stands = false;  // its 0,0 is a point on the ground and not a corner
};

// Tells layout how large pictures and letters are, before anything is drawn.
class IArt {
public:
    virtual ~IArt() = default;
    virtual const Piece* Find(std::string_view picture) const = 0;  // null when there is none
    virtual float Width(std::string_view text, float size) const = 0;
};

class Kit;
class Letters;

// The same art that a canvas draws with.
class Art final : public IArt {
public:
    Art(const Kit& kit, const Letters& letters) : _kit(kit), _letters(letters) {}
    const Piece* Find(std::string_view picture) const override;
    float Width(std::string_view text, float size) const override;

private:
    const Kit& _kit;
    const Letters& _letters;
};
