#include "foundation/TimeFormat.h"

#include "engine/core/DateTime.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"

#include <fmt/format.h>

#include <cmath>
#include <limits>

namespace foundation {

namespace {

constexpr double minute = 60;
constexpr double hour = Duration::secondsInHour;
constexpr double day = Duration::secondsInDay;

// A float's greatest number counts, too: many durations in the game's data are floats.
bool IsForEver(double seconds) { return seconds >= std::numeric_limits<float>::max(); }

bool IsWhole(double seconds, double unit) { return seconds >= unit && std::fmod(seconds, unit) == 0; }

}  // namespace

std::string ToLocalizedFormattedString(Duration duration, const Localisation& texts, bool canBeShort) {
    const double total = duration.TotalSeconds();
    const Duration::Parts parts = duration.Split();
    const auto unit = [&](int count, std::string_view term) {
        return std::to_string(count) + texts.Translate(term);
    };
    const auto join = [&](const std::string& greater, const std::string& smaller, bool isWhole) {
        return canBeShort && isWhole ? greater : texts.Translate("timer/both", {greater, smaller});
    };
    if (total >= day) {
        return join(unit(parts.days, "timer/d"), unit(parts.hours, "timer/h"), parts.hours == 0);
    }
    if (total >= hour) {
        return join(unit(parts.hours, "timer/h"), unit(parts.minutes, "timer/m"), IsWhole(total, hour));
    }
    if (total >= minute) {
        return join(unit(parts.minutes, "timer/m"), unit(parts.seconds, "timer/s"), IsWhole(total, minute));
    }
    return unit(parts.seconds, "timer/s");
}

std::string ToFormattedString(Duration duration, const Localisation& texts) {
    const double total = duration.TotalSeconds();
    const Duration::Parts parts = duration.Split();
    std::string text;
    if (total >= day) {
        text += fmt::format("{} {} ", parts.days, texts.Translate("timer/d"));
    }
    if (total >= hour) {
        text += fmt::format("{}:", parts.hours);
    }
    return text + fmt::format("{:02}:{:02}", parts.minutes, parts.seconds);
}

std::string SecondsToLocalizedTime(double seconds, const Localisation& texts) {
    return IsForEver(seconds) ? "∞"
                              : ToLocalizedFormattedString(Duration::Seconds(std::ceil(seconds)), texts);
}

std::string SecondsToTime(double seconds, const Localisation& texts) {
    return IsForEver(seconds) ? "∞" : ToFormattedString(Duration::Seconds(std::ceil(seconds)), texts);
}

std::string SecondsToWords(double seconds, const Localisation& texts) {
    const auto count = [&](double unit) { return ToText(std::trunc(seconds / unit)); };
    if (seconds == hour || seconds == minute) {
        return texts.Translate(seconds == hour ? "timer/words/hour" : "timer/words/minute");
    }
    if (IsWhole(seconds, hour)) {
        return texts.Translate("timer/words/hours", {count(hour)});
    }
    return IsWhole(seconds, minute) ? texts.Translate("timer/words/minutes", {count(minute)})
                                    : texts.Translate("timer/words/seconds", {count(1)});
}

std::string SecondsToLabel(double seconds, const Localisation& texts) {
    if (seconds < day && IsWhole(seconds, hour)) {
        return HoursToLabel(seconds / hour, texts);
    }
    return seconds < hour && IsWhole(seconds, minute)
               ? texts.Translate("timer/min", {ToText(seconds / minute)})
               : SecondsToLocalizedTime(seconds, texts);
}

std::string HoursToLabel(double hours, const Localisation& texts) {
    return texts.Translate("timer/hours", {ToText(hours)});
}

std::string SecondsToHours(double seconds) {
    const auto minutes = static_cast<std::int64_t>(seconds / minute);
    return fmt::format("{:02}:{:02}", minutes / 60, minutes % 60);
}

}  // namespace foundation
