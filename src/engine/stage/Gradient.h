#pragma once

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "engine/stage/Component.h"

class Graphic;
class Painter;

// Tints what its object shows, and not what is in it, with colours that run into each other. A letter has one
// colour, that of its middle.
class Gradient : public Component {
public:
    // At a place in the room that a picture, a line of text or whatever else is drawn takes.
    virtual Color At(Vec2 place, Rect shape) const = 0;

private:
    void Enabled() override { Set(this); }
    void Disabled() override { Set(nullptr); }
    void Set(const Gradient* gradient) const;
};
