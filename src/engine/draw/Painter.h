#pragma once

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "engine/draw/Look.h"

#include <span>
#include <string_view>

// Draws into the room of one object, whose place on the screen, opacity and clip are set beforehand.
class Painter {
public:
    virtual ~Painter() = default;

    // Stretched as a whole, and turned around its middle.
    virtual void Picture(std::string_view name, Rect room, Look look, Color color, float degrees = 0) = 0;
    // The same, but its borders keep their size.
    virtual void Nine(std::string_view name, Rect room, Look look, Color color) = 0;
    virtual void Fill(Rect room, Color color) = 0;
    // A partial ring begins at the top and goes clockwise.
    virtual void Ring(Vec2 center, float radius, float width, float part, Color color) = 0;
    virtual void Line(Vec2 from, Vec2 to, float width, Color color) = 0;

    // Any shape with colours that blend into each other, or with a picture that may be bent or cut. Every
    // three corners are a triangle; without a picture it has only the colours.
    struct Corner {
        Vec2 at;
        Vec2 part{};  // the place in the picture, from 0, 0 at the lower left to 1, 1
        Color color{};
    };
    virtual void Shape(std::string_view picture, std::span<const Corner> triangles, Look look) = 0;

    // One line of text without tags. `baseline` is the left end of its baseline, around which it may be
    // turned. `outline` is the width of the edge around the letters.
    virtual void Text(std::string_view text, Vec2 baseline, float size, Color color, float degrees = 0) = 0;
    virtual void TextOutline(std::string_view text, Vec2 baseline, float size, float outline, Color color,
                             float degrees = 0) = 0;
};
