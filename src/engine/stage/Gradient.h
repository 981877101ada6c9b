#pragma once

#include "engine/core/Color.h"
#include "engine/stage/DrawFilter.h"

// Tints its object, but not the objects in it, with colours that blend into each other. Each letter has a
// single colour, that of its middle.
class Gradient : public DrawFilter {
public:
    // The colour at a place in `shape`, the room of a picture, a line of text or anything else that is drawn.
    virtual Color At(Vec2 place, Rect shape) const = 0;

    void Show(Graphic& graphic, Painter& painter, Rect room) const final;
};
