#include "ui/ForceSetSmallScale.h"

#include "engine/core/Fields.h"
#include "engine/stage/Object.h"

namespace ui {

void ForceSetSmallScale::Visit(Fields& f) { f("scale", _scale); }

void ForceSetSmallScale::SetScale(float scale) {
    _scale = scale;
    Owner().scale = {scale, scale};
}

}  // namespace ui

template<>
Type Describe<ui::ForceSetSmallScale>() {
    return Class<ui::ForceSetSmallScale>("Ui.ForceSetSmallScale");
}
