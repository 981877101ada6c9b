#include "ui/ColorStyle.h"

#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

namespace ui {

void ColorStyle::ColorForObjs::Visit(Fields& f) {
    f("color", color)("graphics", graphics)("outlines", outlines);
}

void ColorStyle::Visit(Fields& f) { f("colors", colors); }

void ColorStyle::ApplyStyle() const {
    for (const ColorForObjs& one : colors) {
        for (const Ref<Graphic>& graphic : one.graphics) {
            graphic->color = one.color;
        }
        for (const Ref<Label>& label : one.outlines) {
            label->style.outline = ToText(one.color);
        }
    }
}

}  // namespace ui
