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

// Cuts the text into lines, and those into pieces of one look and icons.
void Label::Changed() {
    _written.assign(1, {});
    _lines.clear();
    _hasLinks = false;
    Run run;
    const auto add = [&] {
        if (!run.text.empty() || !run.sprite.empty()) {
            _written.back().push_back(run);
            _hasLinks |= !run.link.empty();
            run.text.clear();
            run.sprite.clear();
        }
    };
    for (std::string_view rest = _text; !rest.empty();) {
        const std::size_t special = std::min(rest.find_first_of("<\n"), rest.size());
        run.text += rest.substr(0, special);
        rest.remove_prefix(special);
        const std::size_t close = rest.find('>');
        if (rest.starts_with('\n')) {
            add();
            _written.emplace_back();
            rest.remove_prefix(1);
        } else if (Run next = run; close != rest.npos && Apply(rest.substr(1, close - 1), next)) {
            add();
            next.text.clear();
            run = std::move(next);
            add();  // an icon
            rest.remove_prefix(close + 1);
        } else if (!rest.empty()) {
            run.text += '<';
            rest.remove_prefix(1);
        }
    }
    add();
}

// False for what is no tag.
bool Label::Apply(std::string_view tag, Run& run) {
    const std::size_t equals = std::min(tag.find('='), tag.size());
    const std::string_view name = tag.substr(0, equals);
    std::string_view value = tag.substr(std::min(equals + 1, tag.size()));
    if (value.size() > 1 && value.starts_with('"') && value.ends_with('"')) {
        value = value.substr(1, value.size() - 2);
    }
    const std::size_t digits = std::min(value.find_first_not_of("+-.0123456789"), value.size());
    const float number = ToNumber<float>(value.substr(0, digits)).value_or(0);
    const std::string_view unit = value.substr(digits);
    if (name == "sprite name" || name == "sprite") {
        const auto icon = _looks.icons.find(value);
        run.sprite = icon == _looks.icons.end() ? "icon-question" : icon->second;
    } else if (name == "color" || name == "style") {
        run.colored = _looks.colors.Find(value, run.color);
    } else if (name == "size") {
        run.size = unit == "%" ? number / 100 : 1;
        run.ownSize = unit == "%" ? 0 : number;
    } else if (name == "voffset") {
        run.raised = unit == "em" ? 0 : number;
        run.raisedEms = unit == "em" ? number : 0;
    } else if (name == "link") {
        run.link = value;
    } else if (name == "/color" || name == "/style") {
        run.colored = false;
    } else if (name == "/size") {
        run.size = 1;
        run.ownSize = 0;
    } else if (name == "/voffset") {
        run.raised = run.raisedEms = 0;
    } else if (name == "/link") {
        run.link.clear();
    } else {
        return name == "b" || name == "/b";
    }
    return true;
}

// The label may have shrunk.
float Label::SizeOf(const Run& run, float size) const {
    return run.ownSize > 0 ? run.ownSize * size / style.size : run.size * size;
}

float Label::RunWidth(const Run& run, float size) const {
    const float own = SizeOf(run, size);
    return run.sprite.empty() ? _looks.art.Width(run.text, own) : own * iconWidth;
}

float Label::Width(const Line& line, float size) const {
    float width = 0;
    for (const Run& run : line) {
        width += RunWidth(run, size);
    }
    return width;
}

float Label::Width(float size) const {
    float width = 0;
    for (const Line& line : _written) {
        width = std::max(width, Width(line, size));
    }
    return width;
}

Vec2 Label::SizeFor(Vec2 told) const {
    const float width = told.x > 0 ? told.x : Width(style.size) + 2 * style.pad.x;
    const float more = static_cast<float>(std::max<std::size_t>(_written.size(), 1) - 1) * lineStep;
    return {width, told.y > 0 ? told.y : std::round(style.size * (1.25f + more))};
}

std::vector<Label::Line> Label::Broken(float room) const {
    std::vector<Line> lines;
    for (const Line& line : _written) {
        Break(line, room, lines);
    }
    return lines;
}

void Label::Break(const Line& line, float room, std::vector<Line>& lines) const {
    lines.emplace_back();
    float used = 0;
    for (const Run& run : line) {
        const float size = SizeOf(run, style.size);
        if (!run.sprite.empty()) {
            lines.back().push_back(run);
            used += RunWidth(run, style.size);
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
        _lines = style.wrap ? Balanced(room) : _written;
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
    return Width(style.size) * least <= room.x * 1.03f;
}

Label::Block Label::Arranged(Rect room) {
    room = {room.x + style.pad.x, room.y + style.pad.y, room.width - 2 * style.pad.x,
            room.height - 2 * style.pad.y};
    const std::vector<Line>& lines = Lines(room.width);
    float size = style.size;
    const float need = style.wrap ? 0 : Width(size);
    if (need > room.width && room.width > 0) {
        size *= std::max(room.width / need, std::min(1.f, std::max(smallestShrink, smallestSize / size)));
    }
    const float block = static_cast<float>(lines.size() - 1) * size * lineStep;
    // In the middle the baseline lies .35 of the size below it.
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
    const Line& line = block.lines[static_cast<std::size_t>(row)];
    float x = block.room.x + (block.room.width - Width(line, block.size)) * style.align.x;
    for (const Run& run : line) {
        const float end = x + RunWidth(run, block.size);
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
    for (const Line& line : block.lines) {
        const float x = block.room.x + (block.room.width - Width(line, block.size)) * style.align.x;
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
    for (const Line& line : _written) {
        for (const Run& run : line) {
            count += run.sprite.empty() ? CountCharacters(run.text) : 1;
        }
    }
    return static_cast<int>(count);
}

// The beginning of a line, as far as there are letters left for it.
Label::Line Label::Written(Line line, std::size_t& left) const {
    for (Run& run : line) {
        const std::size_t count = run.sprite.empty() ? CountCharacters(run.text) : 1;
        if (count > left) {
            run.text = FirstCharacters(run.text, left);
            run.sprite.clear();
        }
        left -= std::min(left, count);
    }
    return line;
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
    const auto raised = [&](const Run& run) {
        return Vec2{0, run.raised * size / style.size + run.raisedEms * SizeOf(run, size)};
    };
    for (const Run& run : line) {  // all edges first, so that none lies over the neighbour's letters
        const float own = SizeOf(run, size);
        if (outlined && run.sprite.empty()) {
            painter.TextOutline(run.text, at + raised(run), own, own * outlineWidth / 2,
                                _looks.colors.Get(outline) * faded);
        }
        at.x += RunWidth(run, size);
    }
    at = start;
    for (const Run& run : line) {
        const float width = RunWidth(run, size);
        const float own = SizeOf(run, size);
        const Vec2 place = at + raised(run);
        if (run.sprite.empty()) {
            painter.Text(run.text, place, own, run.colored ? shown(run.color) * faded : plain);
        } else {
            painter.Picture(run.sprite, Rect::Around(place + Vec2{width / 2, own * .35f}, {width, width}),
                            look, faded);
        }
        at.x += width;
    }
    if (!style.strike.empty()) {
        painter.Line(start + Vec2{-4, -size * .02f}, at + Vec2{4, size * .7f}, size * .09f,
                     shown(_looks.colors.Get(style.strike)) * faded);
    }
}
