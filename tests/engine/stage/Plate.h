#pragma once

#include "engine/stage/Graphic.h"

// Invisible, but no finger gets through.
class Plate : public Graphic {
public:
    bool Solid() const override { return true; }
    void Draw(Painter&, Rect) override {}
};
