#include "engine/stage/Looks.h"

#include "engine/core/Text.h"

Palette::Palette(std::string_view table) {
    for (const std::string_view line : Split(table, '\n')) {
        const std::vector<std::string_view> words = Split(line, ' ');
        if (words.size() == 2) {
            if (const std::optional<Color> color = Color::Parse(Trim(words[1]))) {
                _colors.emplace(words[0], *color);
            }
        }
    }
}

bool Palette::Find(std::string_view name, Color& color) const {
    const auto named = _colors.find(name);
    const std::optional<Color> code = named == _colors.end() ? Color::Parse(name) : named->second;
    color = code.value_or(Color());
    return code.has_value();
}

Color Palette::Get(std::string_view name) const {
    Color color;
    Find(name, color);
    return color;
}
