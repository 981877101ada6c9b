#include "foundation/FormattingUtils.h"

#include "engine/core/Text.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace foundation {

namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// The first run of at least three characters that begins and ends with a digit and holds digits, blanks,
// points and commas only.
std::string_view FindNumber(std::string_view text) {
    constexpr std::string_view inner = "0123456789 .,";
    for (std::size_t begin = 0; begin < text.size(); ++begin) {
        if (!IsDigit(text[begin])) {
            continue;
        }
        std::size_t end = std::min(text.find_first_not_of(inner, begin), text.size());
        while (!IsDigit(text[end - 1])) {
            --end;
        }
        if (end - begin >= 3) {
            return text.substr(begin, end - begin);
        }
        begin = end;
    }
    return {};
}

// The last mark is that of the decimals only when one or two digits follow it; all others part the thousands.
struct Marks {
    explicit Marks(std::string_view number) {
        const std::size_t last = number.find_last_of(" .,");
        if (last != number.npos && number.size() - last <= 3 && number[last] != ' ') {
            decimal = number[last];
            decimals = static_cast<int>(number.size() - last) - 1;
            number = number.substr(0, last);
        }
        const std::size_t first = number.find_first_of(" .,");
        thousands = first == number.npos ? '\0' : number[first];
    }

    char decimal = '\0';
    int decimals = 0;
    char thousands = '\0';
};

}  // namespace

std::string ProcessFakePrice(std::string_view originalPrice, double factor) {
    const std::string_view number = FindNumber(originalPrice);
    if (number.empty()) {
        return "";
    }
    const Marks marks(number);
    std::string digits;
    std::copy_if(number.begin(), number.end(), std::back_inserter(digits), IsDigit);
    const double value = ToNumber<double>(digits).value_or(0) / std::pow(10, marks.decimals) * factor;

    std::string written = fmt::format("{:.{}f}", value, marks.decimals);
    const std::size_t whole = std::min(written.find('.'), written.size());
    if (marks.decimal) {
        written[whole] = marks.decimal;
    }
    if (marks.thousands) {
        for (std::size_t place = whole; place > 3; place -= 3) {
            written.insert(place - 3, 1, marks.thousands);
        }
    }
    std::string price(originalPrice);
    price.replace(static_cast<std::size_t>(number.data() - originalPrice.data()), number.size(), written);
    return price;
}

std::string BoosterToString(std::string_view boosterId, float duration) {
    return fmt::format("{}_{}min", boosterId, ToText(duration / 60));
}

std::string RelScale(float percent) { return "<size=" + ToText(percent) + "%>"; }
std::string FontSize(float size) { return "<size=" + ToText(size) + ">"; }
std::string VOffset(float units) { return "<voffset=" + ToText(units) + "om>"; }
std::string Style(std::string_view name) { return "<style=" + std::string(name) + ">"; }

std::string GetColoredRichText(std::string_view input, Color color) {
    return "<color=" + ToText(color.WithAlpha(1)) + ">" + std::string(input) + "</color>";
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
