#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/Component.h"

class Graphic;
class Painter;

// Changes how its object is drawn, but not the objects in it. An object has at most one.
class DrawFilter : public Component {
public:
    // Has the graphic draw itself, usually with a painter that changes what it passes on.
    virtual void Show(Graphic& graphic, Painter& painter, Rect room) const = 0;

private:
    void Enabled() override { Set(this); }
    void Disabled() override { Set(nullptr); }
    void Set(const DrawFilter* filter) const;
};
