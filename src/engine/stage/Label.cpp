#include "engine/stage/Label.h"

#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Painter.h"
#include "engine/stage/Object.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float lineStep = 1.24f;  // from one baseline to the next
constexpr float iconWidth = 1.3f;  // of the letters' size
constexpr float outlineWidth = .22f;
constexpr float smallestShrink = .8f;
constexpr float smallestSize = 15;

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

// Cuts the text into pieces of one colour, and icons.
void Label::Changed() {
    _runs.clear();
    _lines.clear();
    Run run;
    std::string_view rest = _text;
    while (!rest.empty()) {
        const std::size_t open = std::min(rest.find('<'), rest.size());
        const std::size_t close = rest.find('>', open);
        const bool tag = open < rest.size() && close != rest.npos;
        if (const std::string_view words = rest.substr(0, tag ? open : rest.size()); !words.empty()) {
            run.text = words;
            _runs.push_back(run);
        }
        if (!tag) {
            break;
        }
        const std::string_view name = rest.substr(open + 1, close - open - 1);
        if (name.starts_with("sprite")) {
            const std::size_t equals = name.find('=');
            const auto icon = _looks.icons.find(name.substr(std::min(equals, name.size() - 1) + 1));
            _runs.push_back({.sprite = icon == _looks.icons.end() ? "icon-question" : icon->second});
        } else if (name.starts_with("color=")) {
            run.colored = _looks.colors.Find(name.substr(6), run.color);
        } else if (name == "/color") {
            run.colored = false;
        }
        rest.remove_prefix(close + 1);
    }
}

float Label::RunWidth(const Run& run, float size) const {
    return run.sprite.empty() ? _looks.art.Width(run.text, size) : size * iconWidth;
}

float Label::Width(const Line& line, float size) const {
    float width = 0;
    for (const Run& run : line) {
        width += RunWidth(run, size);
    }
    return width;
}

Vec2 Label::SizeFor(Vec2 told) const {
    const float width = told.x > 0 ? told.x : Width(_runs, style.size) + 2 * style.pad.x;
    return {width, told.y > 0 ? told.y : std::round(style.size * 1.25f)};
}

std::vector<Label::Line> Label::Broken(float room) const {
    const float size = style.size;
    std::vector<Line> lines(1);
    float used = 0;
    for (const Run& run : _runs) {
        if (!run.sprite.empty()) {
            lines.back().push_back(run);
            used += RunWidth(run, size);
            continue;
        }
        for (std::string_view rest = run.text; !rest.empty();) {
            // A word takes the blanks behind it along; Chinese may break after every character.
            std::size_t end = rest.find(' ');
            end = end == rest.npos ? rest.size() : rest.find_first_not_of(' ', end);
            end = std::min(end, rest.size());
            if (static_cast<unsigned char>(rest[0]) >= 0xE3) {
                end = FirstCharacters(rest, 1).size();
            }
            Run word = run;
            word.text = rest.substr(0, end);
            rest.remove_prefix(end);
            const float width = _looks.art.Width(Trim(word.text), size);
            if (used > 0 && used + width > room) {
                lines.emplace_back();
                used = 0;
            }
            used += _looks.art.Width(word.text, size);
            lines.back().push_back(std::move(word));
        }
    }
    return lines;
}

// Lines of about the same length: the room is made narrower as long as their number stays the same.
std::vector<Label::Line> Label::Balanced(float room) const {
    std::vector<Line> lines = Broken(room);
    while (lines.size() > 1 && room > 60) {
        std::vector<Line> narrower = Broken(room - 6);
        if (narrower.size() > lines.size()) {
            break;
        }
        lines = std::move(narrower);
        room -= 6;
    }
    return lines;
}

const std::vector<Label::Line>& Label::Lines(float room) {
    const Vec2 wanted{style.wrap ? room : 0, style.size};
    if (_lines.empty() || wanted != _brokenFor) {
        _lines = style.wrap ? Balanced(room) : std::vector<Line>{_runs};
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
        const auto lines = static_cast<float>(Broken(room.x).size());
        return lines * style.size * lineStep <= room.y * 1.25f;
    }
    const float least = std::max(smallestShrink, std::min(1.f, smallestSize / style.size));
    return Width(_runs, style.size) * least <= room.x * 1.03f;
}

void Label::Draw(Painter& painter, Rect room) {
    if (!style.plate.empty()) {
        painter.Nine(style.plate, room, look, Color().WithAlpha(color.a));
    }
    room = {room.x + style.pad.x, room.y + style.pad.y, room.width - 2 * style.pad.x,
            room.height - 2 * style.pad.y};
    const std::vector<Line>& lines = Lines(room.width);
    float size = style.size;
    const float need = style.wrap ? 0 : Width(_runs, size);
    if (need > room.width && room.width > 0) {
        size *= std::max(room.width / need, std::min(1.f, std::max(smallestShrink, smallestSize / size)));
    }
    const float step = size * lineStep;
    const float block = static_cast<float>(lines.size() - 1) * step;
    // In the middle the baseline lies .35 of the size below it.
    float baseline =
        room.Top() - (room.height - block) * (1 - style.align.y) - size * (.9f * style.align.y - .1f);
    for (const Line& line : lines) {
        const float x = room.x + (room.width - Width(line, size)) * style.align.x;
        DrawLine(painter, line, {x, baseline}, size);
        baseline -= step;
    }
}

void Label::DrawLine(Painter& painter, const Line& line, Vec2 start, float size) const {
    const bool outlined = !style.outline.empty();
    const bool colorless = look == Look::Grey;
    const std::string_view outline =
        (greyed || colorless) && outlined ? std::string_view("grey") : std::string_view(style.outline);
    const std::string_view fill = !style.color.empty() ? std::string_view(style.color)
                                  : outline == "grey"  ? "cream"
                                  : outlined           ? "#ffffff"
                                                       : "ink";
    const auto shown = [colorless](Color own) { return colorless ? Greyed(own) : own; };
    const Color plain = shown(_looks.colors.Get(fill) * color);
    const Color faded = Color().WithAlpha(color.a);  // what has a colour of its own still fades with the rest
    Vec2 at = start;
    for (const Run& run : line) {  // all edges first, so that none lies over the neighbour's letters
        if (outlined && run.sprite.empty()) {
            painter.TextOutline(run.text, at, size, size * outlineWidth / 2,
                                _looks.colors.Get(outline) * faded);
        }
        at.x += RunWidth(run, size);
    }
    at = start;
    for (const Run& run : line) {
        const float width = RunWidth(run, size);
        if (run.sprite.empty()) {
            painter.Text(run.text, at, size, run.colored ? shown(run.color) * faded : plain);
        } else {
            painter.Picture(run.sprite, Rect::Around(at + Vec2{width / 2, size * .35f}, {width, width}), look,
                            faded);
        }
        at.x += width;
    }
    if (!style.strike.empty()) {
        painter.Line(start + Vec2{-4, -size * .02f}, at + Vec2{4, size * .7f}, size * .09f,
                     shown(_looks.colors.Get(style.strike)) * faded);
    }
}
