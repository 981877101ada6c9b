#include "ui/Feast.h"

#include "engine/core/Fields.h"
#include "engine/motion/Figure.h"
#include "engine/stage/Object.h"

namespace ui {

void Feast::Visit(Fields& f) { f("begins", _begins)("goesOn", _goesOn); }

void Feast::Celebrate() {
    auto& figure = Owner().Require<Figure>();
    figure.Play(_begins, false, 0);  // a fade from the old pose would show the end first
    figure.Queue(_goesOn, true);
}

}  // namespace ui

template<>
Type Describe<ui::Feast>() {
    return Class<ui::Feast>("Ui.Feast");
}
