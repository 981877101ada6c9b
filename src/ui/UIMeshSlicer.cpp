#include "ui/UIMeshSlicer.h"

#include "engine/core/Fields.h"
#include "engine/draw/PaintFilter.h"
#include "engine/stage/Graphic.h"

#include <vector>

namespace ui {

namespace {

using Corner = Painter::Corner;

class Slicer final : public PaintFilter {
public:
    // `inside` points to the side that stays.
    Slicer(Painter& to, Vec2 position, Vec2 inside) : PaintFilter(to), _position(position), _inside(inside) {}

    void Picture(std::string_view name, Rect room, Look look, Color color, float degrees) override {
        const Matrix turn =
            Matrix::Move(room.Center()) * Matrix::Rotate(degrees) * Matrix::Move(-room.Center());
        const auto corner = [&](Vec2 side) { return Corner{turn * room.At(side), side, color}; };
        const Corner corners[] = {corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0})};
        Cut({corners[0], corners[1], corners[2]});
        Cut({corners[2], corners[3], corners[0]});
        if (!_left.empty()) {
            next.Shape(name, _left, look);
            _left.clear();
        }
    }

private:
    float Depth(const Corner& corner) const {  // 0 on the line, which still counts as inside
        const Vec2 from = corner.at - _position;
        return from.x * _inside.x + from.y * _inside.y;
    }

    static Corner Between(const Corner& a, const Corner& b, float part) {
        return {Mix(a.at, b.at, part), Mix(a.part, b.part, part), Mix(a.color, b.color, part)};
    }

    // The part of a triangle that stays has three or four corners.
    void Cut(const Corner (&triangle)[3]) {
        std::vector<Corner> left;
        for (std::size_t i = 0; i < 3; ++i) {
            const Corner& here = triangle[i];
            const Corner& next = triangle[(i + 1) % 3];
            const float depth = Depth(here);
            const float after = Depth(next);
            if (depth >= 0) {
                left.push_back(here);
            }
            if ((depth < 0 && after > 0) || (depth > 0 && after < 0)) {
                left.push_back(Between(here, next, depth / (depth - after)));
            }
        }
        for (std::size_t i = 2; i < left.size(); ++i) {
            _left.insert(_left.end(), {left[0], left[i - 1], left[i]});
        }
    }

    const Vec2 _position;
    const Vec2 _inside;
    std::vector<Corner> _left;
};

}  // namespace

void UIMeshSlicer::Visit(Fields& f) {
    f("sliceLocalPosition", _sliceLocalPosition)("sliceLocalAngle", _sliceLocalAngle)("invert", _invert);
}

void UIMeshSlicer::SetSliceLocal(Vec2 position, float angle) {
    _sliceLocalPosition = position;
    _sliceLocalAngle = angle;
}

void UIMeshSlicer::Show(Graphic& graphic, Painter& painter, Rect room) const {
    const float toInside = _invert ? 90 : -90;
    const Vec2 inside = Matrix::Rotate(_sliceLocalAngle + toInside) * Vec2{1, 0};
    Slicer slicer(painter, _sliceLocalPosition, inside);
    graphic.Draw(slicer, room);
}

}  // namespace ui

template<>
Type Describe<ui::UIMeshSlicer>() {
    return Class<ui::UIMeshSlicer>("Ui.UIMeshSlicer");
}
