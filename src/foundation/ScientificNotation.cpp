#include "foundation/ScientificNotation.h"

#include "engine/core/BigInt.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>

namespace foundation {

namespace {

constexpr double shortFrom = 10000;  // smaller amounts are written in full, greater ones with a letter: 10K

// Discounts are calculated in single precision. A whole amount that is slightly off still reads the same.
constexpr double roundingNoise = .001;

// K, M, B, T, then AA to ZZ, AAA to ZZZ and so on.
std::string Suffix(int power) {
    constexpr std::string_view first = " KMBT";
    if (power < static_cast<int>(first.size())) {
        return std::string(1, first[static_cast<std::size_t>(power)]);
    }
    const int further = power - static_cast<int>(first.size());
    return std::string(static_cast<std::size_t>(2 + further / 26), static_cast<char>('A' + further % 26));
}

std::string Join(const ShortNumber& number) {
    return number.letters.empty() ? number.digits : number.digits + " " + number.letters;
}

}  // namespace

int CustomRoundToInt(double value) {
    const double whole = std::trunc(value);
    return static_cast<int>(whole) + (value - whole >= .9999f ? 1 : 0);
}

ShortNumber Shorten(double value) {
    value = std::min(value, std::numeric_limits<double>::max());
    if (!(value >= shortFrom - roundingNoise)) {  // so that NaN comes here, too
        return {BigInt(std::isfinite(value) ? value + std::copysign(roundingNoise, value) : 0).ToText(), ""};
    }
    const int power = CustomRoundToInt(std::log(value) / 6.907755278982138);  // 999999 reads 1 M
    const double scaled = value / std::pow(1000., power);
    const auto rounded = static_cast<float>(std::nearbyint(scaled * 100) / 100);
    const int whole = static_cast<int>(rounded);
    const int cents = static_cast<int>(std::nearbyint((rounded - static_cast<float>(whole)) * 100));
    const std::string digits =
        cents > 0 && whole < 100 ? fmt::format("{}.{:02}", whole, cents).substr(0, 4) : std::to_string(whole);
    return {digits, Suffix(power)};
}

ShortNumber Shorten(const BigInt& value) {
    return value < BigInt(shortFrom) ? ShortNumber{value.ToText(), ""} : Shorten(value.ToDouble());
}

std::string ToShortString(double value) { return Join(Shorten(value)); }
std::string ToShortString(const BigInt& value) { return Join(Shorten(value)); }

std::string ToFullString(double value) {
    std::string text = BigInt(value).ToText();
    if (std::abs(value) < shortFrom) {
        return text;
    }
    const std::size_t first = text.starts_with('-') ? 1 : 0;
    for (std::size_t at = text.size(); at > first + 3;) {
        text.insert(at -= 3, 1, ',');
    }
    return text;
}

std::string ToPerSeconds(double value, const Localisation& texts) {
    return ToShortString(value) + "/" + texts.Translate("timer/s");
}

std::string ToPerSecondsMiniGame(double value, const Localisation& texts) {
    return ToShortString(value) + "/" + texts.Translate("timer/s_MG");
}

std::string FormatRewardValue(double minSum, bool hasRandom) {
    return hasRandom ? ToText(minSum) + "+" : ToShortString(minSum);
}

std::string FormatRewardValue(double minSum, double maxSum, bool hasRandom) {
    return hasRandom ? ToText(minSum) + "-" + ToText(maxSum) : ToShortString(minSum);
}

}  // namespace foundation
