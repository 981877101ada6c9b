#include "foundation/FormattingUtils.h"

#include "engine/core/Text.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace foundation {

namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// Marks that can stand between the digits of a price. Many stores use a no-break space.
constexpr std::string_view marks[] = {".", ",", " ", "\u00A0", "\u202F", "\u2009", "'", "\u2019"};

std::string_view MarkAt(std::string_view text) {
    for (const std::string_view mark : marks) {
        if (text.starts_with(mark)) {
            return mark;
        }
    }
    return "";
}

struct Number {
    std::string_view text;
    std::string digits;
    std::string_view thousands;  // the mark between them, as the store writes it
    std::string_view decimal;
    int decimals = 0;
};

// The number at the beginning of the text: digits, and marks between them.
Number ReadNumber(std::string_view text) {
    Number number;
    std::string_view mark;
    const auto setThousands = [&number] {
        number.thousands = number.thousands.empty() ? number.decimal : number.thousands;
    };
    for (std::size_t i = 0; i < text.size();) {
        if (!IsDigit(text[i])) {
            mark = MarkAt(text.substr(i));
            if (mark.empty() || number.text.empty()) {
                break;
            }
            i += mark.size();
            continue;
        }
        if (!mark.empty()) {
            setThousands();
            number.decimal = std::exchange(mark, "");
            number.decimals = 0;
        }
        number.digits += text[i++];
        number.text = text.substr(0, i);
        ++number.decimals;
    }
    // Only a point or comma with one or two digits after it begins the decimals.
    if ((number.decimal != "." && number.decimal != ",") || number.decimals > 2) {
        setThousands();
        number.decimal = "";
        number.decimals = 0;
    }
    return number;
}

Number FindNumber(std::string_view price) {
    while (!price.empty()) {
        const Number number = ReadNumber(price);
        if (number.text.size() >= 3) {
            return number;
        }
        price.remove_prefix(std::max<std::size_t>(number.text.size(), 1));
    }
    return {};
}

}  // namespace

std::string ProcessFakePrice(std::string_view originalPrice, double factor) {
    const Number number = FindNumber(originalPrice);
    if (number.text.empty()) {
        return "";
    }
    const double value = ToNumber<double>(number.digits).value_or(0) / std::pow(10, number.decimals) * factor;
    std::string written = fmt::format("{:.{}f}", value, number.decimals);
    const std::size_t whole = std::min(written.find('.'), written.size());
    if (!number.decimal.empty()) {
        written.replace(whole, 1, number.decimal);
    }
    if (!number.thousands.empty()) {
        for (std::size_t place = whole; place > 3; place -= 3) {
            written.insert(place - 3, number.thousands);
        }
    }
    std::string price(originalPrice);
    price.replace(static_cast<std::size_t>(number.text.data() - originalPrice.data()), number.text.size(),
                  written);
    return price;
}

std::string BoosterToString(std::string_view boosterId, float duration) {
    return fmt::format("{}_{}min", boosterId, ToText(duration / 60));
}

std::string BytesToString(std::int64_t byteCount) {
    constexpr std::string_view units[] = {"B", "KB", "MB", "GB", "TB", "PB", "EB"};
    auto amount = static_cast<double>(byteCount);
    std::size_t unit = 0;
    for (; std::abs(amount) >= 1024; amount /= 1024) {
        ++unit;
    }
    return ToText(std::nearbyint(amount * 10) / 10) + std::string(units[unit]);
}

std::string RelScale(float percent) { return "<size=" + ToText(percent) + "%>"; }
std::string FontSize(float size) { return "<size=" + ToText(size) + ">"; }
std::string VOffset(float units) { return "<voffset=" + ToText(units) + "om>"; }
std::string Style(std::string_view name) { return "<style=" + std::string(name) + ">"; }

std::string GetColoredRichText(std::string_view input, Color color) {
    return "<color=" + ToText(color.WithAlpha(1)) + ">" + std::string(input) + "</color>";
}

std::string InOneLine(std::string text) {
    for (std::size_t blank = text.find(' '); blank != text.npos; blank = text.find(' ', blank)) {
        text.replace(blank, 1, "\u00A0");
    }
    return text;
}

std::string ClampWithEllipsis(std::string_view text, int maxLength) {
    const auto room = static_cast<std::size_t>(std::max(maxLength, 0));
    if (CountCharacters(text) <= room) {
        return std::string(text);
    }
    return room <= 3 ? std::string(FirstCharacters(text, room))
                     : std::string(FirstCharacters(text, room - 3)) + "...";
}

}  // namespace foundation
