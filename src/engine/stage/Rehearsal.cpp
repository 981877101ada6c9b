#include "engine/stage/Rehearsal.h"

#include "engine/draw/Canvas.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Layout.h"
#include "engine/stage/Object.h"

#include <chrono>
#include <cmath>

// Objects of an earlier scene may still be waiting here if there was no time to draw them.
void Rehearsal::Add(const Object& root, float zoom) {
    std::erase_if(_waiting, [](const Hidden& hidden) { return !hidden.object; });
    AddHidden(root, zoom);
}

void Rehearsal::AddHidden(const Object& root, float zoom) {
    for (const std::unique_ptr<Object>& child : root.Children()) {
        const float scale = zoom * std::abs(child->scale.x);
        if (!child->ActiveSelf()) {
            _waiting.push_back({*child, scale});
        }
        AddHidden(*child, scale);
    }
}

void Rehearsal::Continue(Canvas& canvas, float seconds) {
    using Time = std::chrono::steady_clock;
    const Time::time_point end = Time::now() + std::chrono::microseconds(static_cast<int>(seconds * 1e6f));
    while (!_waiting.empty() && Time::now() < end) {
        const auto& [object, zoom] = _waiting.front();
        bool done = true;
        if (object && !object->ActiveSelf()) {
            Layout({}).ArrangeHidden(*object);
            _sight.LookAt(*object, Matrix::Scale(zoom));
            // Art that has already been drawn takes no time, so each call gets further than the last one.
            canvas.Rehearse([&](Canvas::Brush& brush) {
                for (const Seen& seen : _sight.All()) {
                    if (done = Time::now() < end; !done) {
                        break;
                    }
                    brush.Place(seen.toScreen, seen.clip, seen.alpha, seen.grey, true);
                    seen.object->GetGraphic()->Show(brush, seen.object->Bounds());
                }
            });
        }
        if (done) {
            _waiting.pop_front();
        }
    }
}
