#include "engine/stage/DrawFilter.h"

#include "engine/stage/Graphic.h"
#include "engine/stage/Object.h"

void DrawFilter::Set(const DrawFilter* filter) const {
    if (Graphic* graphic = Owner().GetGraphic()) {
        graphic->_filter = filter;
    }
}
