#pragma once

#include "engine/core/Color.h"
#include "engine/stage/DrawFilter.h"

// Tints what its object shows, and not what is in it, with colours that run into each other. A letter has one
// colour, that of its middle.
class Gradient : public DrawFilter {
public:
    // At a place in the room that a picture, a line of text or whatever else is drawn takes.
    virtual Color At(Vec2 place, Rect shape) const = 0;

    void Show(Graphic& graphic, Painter& painter, Rect room) const final;
};
