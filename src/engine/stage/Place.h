#pragma once

#include "engine/core/Geometry.h"

// Where an object stands in its parent. On each axis it either stretches over a part of the parent (lower <
// upper) or hangs on one point of it (lower == upper). Layout reads this every frame, so a change shows in
// the same frame.
struct Place {
    Vec2 lower{.5f, .5f};
    Vec2 upper{.5f, .5f};
    Vec2 hold{.5f, .5f};   // its own point that hangs there, as a part of its size
    Vec2 pivot{.5f, .5f};  // its 0,0: it turns and grows around this point, and places its children from it
    Vec2 position;         // shift from where it would stand
    Vec2 size;             // where it doesn't stretch; 0 means what its content needs
    Insets inset;          // kept free at the parent's edges
    Vec2 part{1, 1};       // how much of the result is left, such as the fill of a bar
    float flex = 0;        // its share of the room that is left over in a row or a column
    bool safe = false;     // keeps clear of the display's notches and round corners

    static Place Fill() { return {.lower = {0, 0}, .upper = {1, 1}}; }
    bool Stretches(int axis) const { return axis == 0 ? lower.x < upper.x : lower.y < upper.y; }
};

// How a row, a column or a grid places its children. Inactive ones take no room.
struct Arrange {
    enum class Kind { Free, Row, Column, Grid };

    Kind kind = Kind::Free;
    Vec2 gap;
    Vec2 pad;
    Vec2 align{.5f, .5f};  // of the whole group; across a row or column, of each child. 0 is left or bottom
    int columns = 3;       // of a grid
    Vec2 scrolled;         // how far the content was pushed to the left and up
};

// What a running animation adds to an object's own position, turn, scale and opacity. At rest it changes
// nothing.
struct Pose {
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    float alpha = 1;

    bool operator==(const Pose&) const = default;
};

constexpr Pose Mix(const Pose& from, const Pose& to, float part) {
    return {Mix(from.position, to.position, part), Mix(from.rotation, to.rotation, part),
            Mix(from.scale, to.scale, part), Mix(from.alpha, to.alpha, part)};
}
