#pragma once

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "engine/draw/Painter.h"
#include "engine/stage/Component.h"

#include <string_view>

class DrawFilter;

// The look of an object. It says how much room it needs and draws itself into the room that it is given.
class Graphic : public Component {
public:
    Color color;
    Look look = Look::Normal;

    // An object with nothing to show takes no room in a row, and neither it nor its children are drawn.
    virtual bool Present() const { return true; }

    // The size it needs, on each axis where `told` is 0.
    virtual Vec2 SizeFor(Vec2 told) const { return told; }

    // For things in the world: their room around 0,0, the point where they stand on the ground. Layout
    // ignores it if the object is given a size. Empty for everything else.
    virtual Rect Standing() const { return {}; }

    // Cuts off what its children show outside of it.
    virtual bool Clips() const { return false; }

    // A finger stops here and reaches nothing behind it.
    virtual bool Solid() const { return false; }

    // Labels give way when a row has no room for everything.
    virtual bool GivesWay() const { return false; }

    // The piece of the kit it shows, if it shows one.
    virtual std::string_view Picture() const { return {}; }
    virtual void SetPicture(std::string_view) {}

    // It is nothing but a colour, and so it may also cover the borders of a wide window.
    virtual bool Plain() const { return false; }

    // It may draw far outside its room.
    virtual bool Roams() const { return false; }

    virtual void Draw(Painter& painter, Rect room) = 0;
    void Show(Painter& painter, Rect room);  // the same, with its filter

    bool drawn = false;  // at least once; set by the loop

private:
    friend DrawFilter;
    const DrawFilter* _filter = nullptr;
};
