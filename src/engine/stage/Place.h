#pragma once

#include "engine/core/Geometry.h"

struct Insets {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
};

// Where an object stands in its parent. On each axis it either stretches over a part of the parent (lower < upper)
// or hangs on one point of it (lower == upper). Layout reads this every frame, so a change shows in the same frame.
struct Place {
    Vec2 lower{.5f, .5f};
    Vec2 upper{.5f, .5f};
    Vec2 hold{.5f, .5f};  // the point of its own that is put there, as a part of its size
    Vec2 position;        // shift from there
    Vec2 size;            // where it doesn't stretch; 0 means what its content needs
    Insets inset;         // kept free where it stretches
    Vec2 part{1, 1};      // of the result: the fill of a bar
    float flex = 0;       // its share of the room that is left over in a row or a column
    bool safe = false;    // keeps clear of the display's notches and round corners

    static Place Fill() { return {.lower = {0, 0}, .upper = {1, 1}}; }
};

// How a row, a column or a grid places its children. Inactive ones take no room.
struct Arrange {
    enum class Kind { Free, Row, Column, Grid };

    Kind kind = Kind::Free;
    Vec2 gap;
    Vec2 pad;
    Vec2 align{.5f, .5f};  // of the whole group, and of each child across it; 0 is left or below
    int columns = 3;
};

// What a running animation adds to an object's own position, turn, scale and opacity. At rest it changes nothing.
struct Pose {
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    float alpha = 1;

    bool operator==(const Pose&) const = default;
};
