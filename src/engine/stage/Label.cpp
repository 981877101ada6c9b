#include "engine/stage/Label.h"

#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Painter.h"
#include "engine/stage/Object.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float lineStep = 1.24f;     // how far apart the lines of a text are, as a part of its size
constexpr float outlineWidth = .22f;  // how thick the edge around letters is
constexpr float iconHeight = .35f;    // how far above the baseline the middle of a picture in a text is
// How far texts shrink to fit their room, such as a button; longer ones overflow it.
constexpr float smallestShrink = .8f;
constexpr float smallestSize = 15;  // of shrunk letters, which must stay readable

}  // namespace

void Label::SetText(std::string_view text) {
    _term.clear();
    if (_text != text) {
        _text = text;
        Changed();
    }
}

void Label::SetTerm(std::string_view term) {
    _term = term;
    Translate();
}

void Label::Created() {
    _looks.texts.changed.Subscribe(life, [this] { Translate(); });
}

void Label::Translate() {
    if (!_term.empty()) {
        _text = _looks.texts.Translate(_term);
        Changed();
    }
}

void Label::Changed() {
    _written = ReadTags(_text, _looks);
    _lines.clear();
    const auto hasLink = [](const TextLine& line) {
        return std::ranges::any_of(line, [](const TextRun& run) { return !run.link.empty(); });
    };
    _hasLinks = std::ranges::any_of(_written, hasLink);
}

Vec2 Label::SizeFor(Vec2 told) const {
    const float width = told.x > 0 ? told.x : Setter().Width(_written, style.size) + 2 * style.pad.x;
    const float more = static_cast<float>(std::max<std::size_t>(_written.size(), 1) - 1) * lineStep;
    return {width, told.y > 0 ? told.y : std::round(style.size * (1.25f + more))};
}

const std::vector<TextLine>& Label::Lines(float room) {
    const Vec2 wanted{style.wrap ? room : 0, style.size};
    if (_lines.empty() || wanted != _brokenFor) {
        _lines = style.wrap ? Setter().Balanced(_written, room) : _written;
        _brokenFor = wanted;
    }
    return _lines;
}

bool Label::Fits() const {
    if (_text.empty()) {
        return true;
    }
    const Vec2 room = Owner().Bounds().Size() - 2 * style.pad;
    if (style.wrap) {
        const auto lines = static_cast<float>(Setter().Broken(_written, room.x).size());
        return lines * style.size * lineStep <= room.y * 1.25f;
    }
    const float least = std::max(smallestShrink, std::min(1.f, smallestSize / style.size));
    return Setter().Width(_written, style.size) * least <= room.x * 1.03f;
}

Label::Block Label::Arranged(Rect room) {
    room = {room.x + style.pad.x, room.y + style.pad.y, room.width - 2 * style.pad.x,
            room.height - 2 * style.pad.y};
    const std::vector<TextLine>& lines = Lines(room.width);
    float size = style.size;
    const float need = style.wrap ? 0 : Setter().Width(_written, size);
    if (need > room.width && room.width > 0) {
        size *= std::max(room.width / need, std::min(1.f, std::max(smallestShrink, smallestSize / size)));
    }
    const float block = static_cast<float>(lines.size() - 1) * size * lineStep;
    // The baseline of a centred text lies .35 of its size below the middle.
    return {lines, room, size,
            room.Top() - (room.height - block) * (1 - style.align.y) - size * (.9f * style.align.y - .1f)};
}

std::string_view Label::LinkAt(Vec2 place) {
    const Block block = Arranged(Owner().Bounds());
    const float step = block.size * lineStep;
    // A quarter of a line lies below its baseline.
    const float row = std::floor((block.baseline - place.y) / step + .75f);
    if (row < 0 || row >= static_cast<float>(block.lines.size())) {
        return {};
    }
    const TextLine& line = block.lines[static_cast<std::size_t>(row)];
    float x = block.room.x + (block.room.width - Setter().Width(line, block.size)) * style.align.x;
    for (const TextRun& run : line) {
        const float end = x + Setter().Width(run, block.size);
        if (place.x >= x && place.x < end) {
            return run.link;
        }
        x = end;
    }
    return {};
}

void Label::Draw(Painter& painter, Rect room) {
    if (!style.plate.empty()) {
        painter.Nine(style.plate, room, look, Color().WithAlpha(color.a));
    }
    const Block block = Arranged(room);
    float baseline = block.baseline;
    auto left = static_cast<std::size_t>(std::max(letters, 0));
    for (const TextLine& line : block.lines) {
        const float x = block.room.x + (block.room.width - Setter().Width(line, block.size)) * style.align.x;
        if (letters < 0) {
            DrawLine(painter, line, {x, baseline}, block.size);
        } else {
            DrawLine(painter, Written(line, left), {x, baseline}, block.size);
        }
        baseline -= block.size * lineStep;
    }
}

int Label::LetterCount() const {
    std::size_t count = 0;
    for (const TextLine& line : _written) {
        for (const TextRun& run : line) {
            count += run.sprite.empty() ? CountCharacters(run.text) : 1;
        }
    }
    return static_cast<int>(count);
}

// The beginning of a line, up to the number of letters that are left.
TextLine Label::Written(TextLine line, std::size_t& left) {
    for (TextRun& run : line) {
        const std::size_t count = run.sprite.empty() ? CountCharacters(run.text) : 1;
        if (count > left) {
            run.text = FirstCharacters(run.text, left);
            run.sprite.clear();
        }
        left -= std::min(left, count);
    }
    return line;
}

std::string_view Label::OutlineColor() const {
    const bool grey = greyed || look == Look::Grey;
    return grey && !style.outline.empty() ? std::string_view("grey") : std::string_view(style.outline);
}

std::string_view Label::FillColor() const {
    if (!style.color.empty()) {
        return style.color;
    }
    const std::string_view outline = OutlineColor();
    return outline.empty() ? "ink" : outline == "grey" ? "cream" : "#ffffff";
}

Color Label::Shown(Color own) const { return look == Look::Grey ? Greyed(own) : own; }

// Calls `draw` for each run with the left end of its baseline and its size. Returns the right end of the
// line.
template<class F>
Vec2 Label::ForRuns(const TextLine& line, Vec2 start, float size, const F& draw) const {
    const Typesetter setter = Setter();
    for (const TextRun& run : line) {
        const float own = setter.SizeOf(run, size);
        draw(run, start + Vec2{0, run.raised * size / style.size + run.raisedEms * own}, own);
        start.x += setter.Width(run, size);
    }
    return start;
}

void Label::DrawLine(Painter& painter, const TextLine& line, Vec2 start, float size) const {
    const Color faded = Color().WithAlpha(color.a);  // what has a colour of its own still fades with the rest
    if (!style.outline.empty()) {  // all edges first, so that none lies over the neighbour's letters
        const Color outline = _looks.colors.Get(OutlineColor()) * faded;
        ForRuns(line, start, size, [&](const TextRun& run, Vec2 place, float own) {
            if (run.sprite.empty()) {
                painter.TextOutline(run.text, place, own, own * outlineWidth / 2, outline);
            }
        });
    }
    const Color plain = Shown(_looks.colors.Get(FillColor()) * color);
    const Vec2 end = ForRuns(line, start, size, [&](const TextRun& run, Vec2 place, float own) {
        if (run.sprite.empty()) {
            painter.Text(run.text, place, own, run.colored ? Shown(run.color) * faded : plain);
        } else {
            const float width = Setter().Width(run, size);
            const Vec2 middle = place + Vec2{width / 2, own * iconHeight};
            painter.Picture(run.sprite, Rect::Around(middle, {width, width}), look, faded);
        }
    });
    if (!style.strike.empty()) {
        painter.Line(start + Vec2{-4, -size * .02f}, end + Vec2{4, size * .7f}, size * .09f,
                     Shown(_looks.colors.Get(style.strike)) * faded);
    }
}
