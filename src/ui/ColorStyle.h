#pragma once

#include "engine/core/Color.h"
#include "engine/stage/Ref.h"

#include <vector>

class Fields;
class Graphic;
class Label;

namespace ui {

// Colours for parts of a view that change together. Nothing uses it yet.
struct ColorStyle {
    struct ColorForObjs {
        Color color;
        std::vector<Ref<Graphic>> graphics;
        std::vector<Ref<Label>> outlines;  // labels whose outline gets the colour
        void Visit(Fields& f);
    };

    void Visit(Fields& f);
    void ApplyStyle() const;

    std::vector<ColorForObjs> colors;
};

}  // namespace ui
