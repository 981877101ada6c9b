#pragma once

#include "engine/stage/Ref.h"
#include "engine/stage/Sight.h"

#include <deque>

class Canvas;

// Draws the art of hidden objects little by little, so that the game doesn't stall when they are first seen.
class Rehearsal {
public:
    // Everything hidden in it. `zoom` is how many logical units of the screen one of its own units takes.
    void Add(const Object& root, float zoom);

    // Goes on for that long, and a bit more if a picture takes longer.
    void Continue(Canvas& canvas, float seconds);

private:
    struct Hidden {
        Ref<Object> object;
        float zoom;
    };

    void AddHidden(const Object& root, float zoom);

    std::deque<Hidden> _waiting;
    Sight _sight;
};
