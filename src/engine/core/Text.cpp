#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>

namespace {

constexpr std::string_view blanks = " \t\r\n\v\f";

bool IsUpper(char letter) { return letter >= 'A' && letter <= 'Z'; }
bool IsLower(char letter) { return letter >= 'a' && letter <= 'z'; }
char Lower(char letter) { return IsUpper(letter) ? static_cast<char>(letter + ('a' - 'A')) : letter; }
char Upper(char letter) { return IsLower(letter) ? static_cast<char>(letter - ('a' - 'A')) : letter; }

bool BeginsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

// Powers of ten only where nobody would write all the digits: 100000 doesn't become 1e+05.
template<class T>
std::string Shortest(T number) {
    const T size = std::abs(number);
    const bool isPlain = size == 0 || (size >= T(1e-5) && size < T(1e15));
    char digits[32];
    const auto end = isPlain ? std::to_chars(digits, std::end(digits), number, std::chars_format::fixed)
                             : std::to_chars(digits, std::end(digits), number);
    return {digits, end.ptr};
}

}  // namespace

template<class T>
std::optional<T> ToNumber(std::string_view text) {
    T number{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end) {
        return std::nullopt;
    }
    if constexpr (std::is_floating_point_v<T>) {
        if (!std::isfinite(number)) {
            return std::nullopt;
        }
    }
    return number;
}

template std::optional<int> ToNumber(std::string_view text);
template std::optional<std::int64_t> ToNumber(std::string_view text);
template std::optional<float> ToNumber(std::string_view text);
template std::optional<double> ToNumber(std::string_view text);

std::string ToText(float number) { return Shortest(number); }
std::string ToText(double number) { return Shortest(number); }

bool IsBlank(char letter) { return blanks.find(letter) != blanks.npos; }

std::string_view Trim(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return text.substr(0, text.find_last_not_of(blanks) + 1);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const std::string_view part = text.substr(0, text.find(separator));
        if (!part.empty()) {
            parts.push_back(part);
        }
        text.remove_prefix(std::min(part.size() + 1, text.size()));
    }
    return parts;
}

std::vector<std::string_view> Lines(std::string_view text) {
    std::vector<std::string_view> lines;
    while (!text.empty()) {
        lines.push_back(text.substr(0, text.find('\n')));
        text.remove_prefix(std::min(lines.back().size() + 1, text.size()));
    }
    return lines;
}

bool EqualIgnoreCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char x, char y) { return Lower(x) == Lower(y); });
}

bool ContainsIgnoreCase(std::string_view text, std::string_view part) {
    return ToLower(text).find(ToLower(part)) != text.npos;
}

std::string_view WithoutStart(std::string_view text, std::string_view start) {
    return text.substr(text.starts_with(start) ? start.size() : 0);
}

std::string_view WithoutEnd(std::string_view text, std::string_view end) {
    return text.substr(0, text.size() - (text.ends_with(end) ? end.size() : 0));
}

std::string SplitCamelCase(std::string_view name) {
    std::string words;
    for (const char letter : name) {
        const bool beginsWord = IsUpper(letter) && !words.empty() && IsLower(words.back());
        words.append(beginsWord ? " " : "") += words.empty() ? Upper(letter) : letter;
    }
    return std::string(Trim(words));
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), Lower);
    return lower;
}

std::string ToUpper(std::string_view text) {
    std::string upper(text);
    std::ranges::transform(upper, upper.begin(), Upper);
    return upper;
}

std::size_t CountCharacters(std::string_view text) {
    return static_cast<std::size_t>(std::ranges::count_if(text, BeginsCharacter));
}

std::string_view FirstCharacters(std::string_view text, std::size_t count) {
    std::size_t end = 0;
    while (end < text.size() && (count > 0 || !BeginsCharacter(text[end]))) {
        count -= BeginsCharacter(text[end++]);
    }
    return text.substr(0, end);
}

char32_t TakeCharacter(std::string_view& text) {
    const std::string_view bytes = FirstCharacters(text, 1);
    text.remove_prefix(bytes.size());
    const std::size_t count = std::min<std::size_t>(bytes.size(), 4);  // more only in broken texts
    // The first of several bytes begins with as many 1 bits as there are bytes, each of the others with 10.
    char32_t character = static_cast<unsigned char>(bytes[0]) & (count == 1 ? 0xFFu : 0x7Fu >> count);
    for (const char next : bytes.substr(1, count - 1)) {
        character = character << 6 | (static_cast<unsigned char>(next) & 63);
    }
    return character;
}

std::string Fill(std::string_view pattern, std::initializer_list<std::string_view> values) {
    std::string filled;
    while (!pattern.empty()) {
        const std::size_t open = std::min(pattern.find('{'), pattern.size());
        filled += pattern.substr(0, open);
        pattern.remove_prefix(open);
        const std::size_t close = pattern.find('}');
        const std::optional<int> place =
            close == pattern.npos ? std::nullopt : ToNumber<int>(pattern.substr(1, close - 1));
        if (place && *place >= 0 && static_cast<std::size_t>(*place) < values.size()) {
            filled += values.begin()[*place];
            pattern.remove_prefix(close + 1);
        } else if (!pattern.empty()) {
            filled += '{';
            pattern.remove_prefix(1);
        }
    }
    return filled;
}
