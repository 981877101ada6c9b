#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/Component.h"

class Graphic;
class Painter;

// Changes how its object is drawn, and not what is in it. An object has one at most.
class DrawFilter : public Component {
public:
    // Lets the graphic draw itself, usually with a painter that passes on something else.
    virtual void Show(Graphic& graphic, Painter& painter, Rect room) const = 0;

private:
    void Enabled() override { Set(this); }
    void Disabled() override { Set(nullptr); }
    void Set(const DrawFilter* filter) const;
};
