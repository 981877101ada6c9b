#include "engine/stage/Gradient.h"

#include "engine/core/Text.h"
#include "engine/draw/NineParts.h"
#include "engine/draw/PaintFilter.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Stage.h"

#include <vector>

namespace {

// Passes on what a graphic draws, as shapes whose corners have colours of their own.
class Tinted final : public PaintFilter {
public:
    Tinted(Painter& to, const Gradient& gradient, const IArt& art)
        : PaintFilter(to), _gradient(gradient), _art(art) {}

    void Picture(std::string_view name, Rect room, Look look, Color color, float degrees) override {
        const Matrix turn =
            Matrix::Move(room.Center()) * Matrix::Rotate(degrees) * Matrix::Move(-room.Center());
        Add(room, {0, 0, 1, 1}, color, Bounds(turn, room), turn);
        Send(name, look);
    }

    void Nine(std::string_view name, Rect room, Look look, Color color) override {
        const Piece* piece = _art.Find(name);
        if (!piece) {
            Picture(name, room, look, color, 0);
            return;
        }
        for (const NinePart& one : NinePartsOf(*piece, RoomForBorders(*piece, room))) {
            Add(one.room, one.part, color, room);
        }
        Send(name, look);
    }

    void Fill(Rect room, Color color) override {
        Add(room, {}, color, room);
        Send("", Look::Normal);
    }

    void Ring(Vec2 center, float radius, float width, float part, Color color) override {
        next.Ring(center, radius, width, part,
                  color * _gradient.At(center, Rect::Around(center, Vec2{2, 2} * radius)));
    }
    void Line(Vec2 from, Vec2 to, float width, Color color) override {
        const Rect shape = Rect::Between(Min(from, to), Max(from, to));
        next.Line(from, to, width, color * _gradient.At(shape.Center(), shape));
    }

    void Shape(std::string_view picture, std::span<const Corner> triangles, Look look) override {
        Rect shape{triangles[0].at.x, triangles[0].at.y, 0, 0};
        for (const Corner& corner : triangles) {
            shape = Rect::Between(Min(shape.Lower(), corner.at), Max(shape.Upper(), corner.at));
        }
        for (Corner corner : triangles) {
            corner.color = corner.color * _gradient.At(corner.at, shape);
            _corners.push_back(corner);
        }
        Send(picture, look);
    }

    void Text(std::string_view text, Vec2 baseline, float size, Color color, float degrees) override {
        const Matrix turn = Matrix::Rotate(degrees);
        const Rect shape{baseline.x, baseline.y, _art.Width(text, size), size * .7f};
        for (float x = 0; !text.empty();) {
            const std::string_view letter = FirstCharacters(text, 1);
            const float width = _art.Width(letter, size);
            const Vec2 middle{baseline.x + x + width / 2, shape.Center().y};
            next.Text(letter, baseline + turn * Vec2{x, 0}, size, color * _gradient.At(middle, shape),
                      degrees);
            x += width;
            text.remove_prefix(letter.size());
        }
    }

private:
    void Add(Rect room, Rect part, Color color, Rect shape, const Matrix& turn = {}) {
        const auto add = [&](Vec2 side) {
            const Vec2 at = turn * room.At(side);
            _corners.push_back({at, part.At(side), color * _gradient.At(at, shape)});
        };
        for (const Vec2 side : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{0, 0}, Vec2{1, 1}, Vec2{1, 0}}) {
            add(side);
        }
    }

    void Send(std::string_view picture, Look look) {
        next.Shape(picture, _corners, look);
        _corners.clear();
    }

    const Gradient& _gradient;
    const IArt& _art;
    std::vector<Corner> _corners;
};

}  // namespace

void Gradient::Show(Graphic& graphic, Painter& painter, Rect room) const {
    Tinted tinted(painter, *this, Owner().OnStage().looks->art);
    graphic.Draw(tinted, room);
}
