#include "engine/stage/Looks.h"

#include "engine/core/Text.h"

WordTable ReadWordTable(std::string_view text) {
    WordTable table;
    for (const std::string_view line : Lines(text)) {
        if (const std::vector<std::string_view> words = Split(line, ' '); words.size() == 2) {
            table.emplace(words[0], words[1]);
        }
    }
    return table;
}

Palette::Palette(const WordTable& colors) {
    for (const auto& [name, code] : colors) {
        if (const std::optional<Color> color = Color::Parse(code)) {
            _colors.emplace(name, *color);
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
