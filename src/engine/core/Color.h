#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Red, green, blue and opacity from 0 to 1. The colours are not multiplied by the opacity.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // "#rrggbb" or "#rrggbbaa"
    static constexpr std::optional<Color> Parse(std::string_view text);

    bool operator==(const Color&) const = default;
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// One colour tinted by another.
constexpr Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

constexpr Color Mix(Color from, Color to, float part) {
    const auto mix = [part](float a, float b) { return a + (b - a) * part; };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

constexpr std::optional<Color> Color::Parse(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') {
        return std::nullopt;
    }
    std::uint32_t bits = 0;
    for (const char c : text.substr(1)) {
        const int digit = c >= '0' && c <= '9'   ? c - '0'
                          : c >= 'a' && c <= 'f' ? c - 'a' + 10
                          : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                                 : -1;
        if (digit < 0) {
            return std::nullopt;
        }
        bits = bits << 4 | static_cast<std::uint32_t>(digit);
    }
    if (text.size() == 7) {
        bits = bits << 8 | 0xFF;
    }
    const auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

// "#RRGGBB", or "#RRGGBBAA" for a colour that is not opaque.
std::string ToText(Color color);

// A colour in code: "#5A3125"_color. A wrong one doesn't compile.
consteval Color operator""_color(const char* text, std::size_t size) {
    return Color::Parse({text, size}).value();
}
