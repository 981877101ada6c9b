#include "ui/UICurvedLabel.h"

#include "engine/core/Text.h"
#include "engine/draw/PaintFilter.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Stage.h"
#include "ui/BezierSpline.h"

#include <cmath>

namespace ui {

namespace {

// Passes on letters and icons one by one, each at its place on the curve.
class Bent final : public PaintFilter {
public:
    Bent(Painter& to, const IArt& art, const Spline& curve, const Matrix& toLabel)
        : PaintFilter(to), _art(art), _curve(curve), _toLabel(toLabel), _toCurve(toLabel.Inverse()) {}

    void Text(std::string_view text, Vec2 baseline, float size, Color color, float) override {
        EachLetter(text, baseline, size, [&](std::string_view letter, Vec2 at, float degrees) {
            next.Text(letter, at, size, color, degrees);
        });
    }
    void TextOutline(std::string_view text, Vec2 baseline, float size, float outline, Color color,
                     float) override {
        EachLetter(text, baseline, size, [&](std::string_view letter, Vec2 at, float degrees) {
            next.TextOutline(letter, at, size, outline, color, degrees);
        });
    }
    void Picture(std::string_view name, Rect room, Look look, Color color, float degrees) override {
        const Foot foot = FootAt(room.Center().x);
        const Vec2 middle{room.Center().x, room.Center().y + foot.height};
        next.Picture(name, Rect::Around(middle, room.Size()), look, color, degrees + foot.degrees);
    }

private:
    struct Foot {
        float height;   // of the curve above the straight line
        float degrees;  // how steep it is there
    };

    // On a steep curve the nearest point lies to one side. A search from that point's height comes closer.
    float HeightAt(float x) const {
        constexpr int mostSteps = 12;
        constexpr float close = .05f;
        float height = 0;
        for (int i = 0; i < mostSteps; ++i) {
            const float before = height;
            height = (_toLabel * _curve.Point(_curve.Nearest(_toCurve * Vec2{x, height}))).y;
            if (std::abs(height - before) < close) {
                break;
            }
        }
        return height;
    }

    Foot FootAt(float x) const {
        constexpr float ahead = 10;
        const float height = HeightAt(x);
        return {height, Vec2{ahead, HeightAt(x + ahead) - height}.Degrees()};
    }

    template<class F>
    void EachLetter(std::string_view text, Vec2 baseline, float size, const F& draw) {
        while (!text.empty()) {
            const std::string_view letter = FirstCharacters(text, 1);
            const float width = _art.Width(letter, size);
            const float middle = baseline.x + width / 2;
            const Foot foot = FootAt(middle);
            const Vec2 toLeft = Matrix::Rotate(foot.degrees) * Vec2{-width / 2, 0};
            draw(letter, Vec2{middle, baseline.y + foot.height} + toLeft, foot.degrees);
            baseline.x += width;
            text.remove_prefix(letter.size());
        }
    }

    const IArt& _art;
    const Spline& _curve;
    const Matrix _toLabel;
    const Matrix _toCurve;
};

}  // namespace

void UICurvedLabel::Visit(Fields& f) { f("spline", _spline); }

void UICurvedLabel::Show(Graphic& graphic, Painter& painter, Rect room) const {
    if (!_spline) {
        graphic.Draw(painter, room);
        return;
    }
    Bent bent(painter, Owner().OnStage().looks->art, _spline->Curve(), _spline->To(Owner()));
    graphic.Draw(bent, room);
}

}  // namespace ui

template<>
Type Describe<ui::UICurvedLabel>() {
    return Class<ui::UICurvedLabel>("Ui.UICurvedLabel");
}
