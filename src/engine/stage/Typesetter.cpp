#include "engine/stage/Typesetter.h"

#include "engine/core/Text.h"
#include "engine/draw/Art.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float iconWidth = 1.3f;          // how wide a picture in a text is, compared with its letters
constexpr char32_t firstChinese = 0x3000;  // as well as Japanese and Korean
constexpr char32_t unbroken = 0xA0;        // the blank that keeps two words together
constexpr std::u32string_view neverFirst = U"、。〉》」』】〕！％），．：；？｝…”";  // in a line
constexpr std::u32string_view neverLast = U"〈《「『【〔（￥｛“";

// Where a text may wrap onto the next line: between words, or beside any Chinese character. A long word is
// never broken, and a number stays with what it counts.
bool MayBreak(char32_t before, char32_t after) {
    if (before == unbroken || after == unbroken) {
        return false;
    }
    if (before == U' ' || after == U' ') {
        return after != U' ';
    }
    const bool counts = before >= U'0' && before <= U'9';
    return (after >= firstChinese || before >= firstChinese) && !counts &&
           neverFirst.find(after) == neverFirst.npos && neverLast.find(before) == neverLast.npos;
}

// With everything that may not go on another line, such as the blanks after it.
std::string_view FirstWord(std::string_view text) {
    std::string_view rest = text;
    char32_t last = TakeCharacter(rest);
    while (!rest.empty()) {
        std::string_view behind = rest;
        const char32_t next = TakeCharacter(behind);
        if (MayBreak(last, next)) {
            break;
        }
        last = next;
        rest = behind;
    }
    return text.substr(0, text.size() - rest.size());
}

}  // namespace

float Typesetter::SizeOf(const TextRun& run, float size) const {
    return run.ownSize > 0 ? run.ownSize * size / _styleSize : run.size * size;
}

float Typesetter::Width(const TextRun& run, float size) const {
    const float own = SizeOf(run, size);
    return run.sprite.empty() ? _art.Width(run.text, own) : own * iconWidth;
}

float Typesetter::Width(const TextLine& line, float size) const {
    float width = 0;
    for (const TextRun& run : line) {
        width += Width(run, size);
    }
    return width;
}

float Typesetter::Width(const std::vector<TextLine>& lines, float size) const {
    float width = 0;
    for (const TextLine& line : lines) {
        width = std::max(width, Width(line, size));
    }
    return width;
}

std::vector<TextLine> Typesetter::Broken(const std::vector<TextLine>& lines, float room) const {
    std::vector<TextLine> broken;
    for (const TextLine& line : lines) {
        Break(line, room, broken);
    }
    return broken;
}

void Typesetter::Break(const TextLine& line, float room, std::vector<TextLine>& lines) const {
    lines.emplace_back();
    float used = 0;
    for (const TextRun& run : line) {
        if (!run.sprite.empty()) {
            lines.back().push_back(run);
            used += Width(run, _styleSize);
            continue;
        }
        const float size = SizeOf(run, _styleSize);
        for (std::string_view rest = run.text; !rest.empty();) {
            TextRun word = run;
            word.text = FirstWord(rest);
            rest.remove_prefix(word.text.size());
            if (used > 0 && used + _art.Width(Trim(word.text), size) > room) {
                lines.emplace_back();
                used = 0;
            }
            used += _art.Width(word.text, size);
            lines.back().push_back(std::move(word));
        }
    }
}

// Lines of about the same length: the room is made narrower as long as their number stays the same.
std::vector<TextLine> Typesetter::Balanced(const std::vector<TextLine>& lines, float room) const {
    constexpr float narrowest = 60;
    constexpr float step = 6;
    std::vector<TextLine> balanced = Broken(lines, room);
    while (balanced.size() > 1 && room > narrowest) {
        std::vector<TextLine> narrower = Broken(lines, room - step);
        if (narrower.size() > balanced.size()) {
            break;
        }
        balanced = std::move(narrower);
        room -= step;
    }
    return balanced;
}
