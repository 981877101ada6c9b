#include "engine/stage/Graphic.h"

#include "engine/stage/DrawFilter.h"

void Graphic::Show(Painter& painter, Rect room) {
    if (_filter) {
        _filter->Show(*this, painter, room);
    } else {
        Draw(painter, room);
    }
}
