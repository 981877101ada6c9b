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
constexpr double hour = 3600;
constexpr double day = 86400;

// Also a float's greatest number counts: many durations of the game's data are floats.
bool IsForEver(double seconds) { return seconds >= std::numeric_limits<float>::max(); }

}  // namespace

std::string ToLocalizedFormattedString(Duration duration, const Localisation& texts, bool canBeShort) {
    const double total = duration.TotalSeconds();
    const Duration::Parts parts = duration.Split();
    const auto unit = [&](int count, std::string_view term) {
        return std::to_string(count) + texts.Translate(term);
    };
    if (total >= day) {
        return unit(parts.days, "timer/d") + " " + unit(parts.hours, "timer/h");
    }
    if (total >= hour) {
        const std::string hours = unit(parts.hours, "timer/h");
        return canBeShort && std::fmod(total, hour) == 0 ? hours
                                                         : hours + " " + unit(parts.minutes, "timer/m");
    }
    if (total >= minute) {
        const std::string minutes = unit(parts.minutes, "timer/m");
        return canBeShort && std::fmod(total, minute) == 0 ? minutes
                                                           : minutes + " " + unit(parts.seconds, "timer/s");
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
    return IsForEver(seconds) ? "∞" : ToLocalizedFormattedString(Duration::Seconds(seconds), texts);
}

std::string SecondsToTime(double seconds, const Localisation& texts) {
    return IsForEver(seconds) ? "∞" : ToFormattedString(Duration::Seconds(seconds), texts);
}

std::string SecondsToHours(double seconds) {
    const auto minutes = static_cast<std::int64_t>(seconds / minute);
    return fmt::format("{:02}:{:02}", minutes / 60, minutes % 60);
}

std::string MinutesToLocalizedMinutes(int minutes, const Localisation& texts) {
    return std::to_string(minutes) + " " + texts.Translate("timer/m");
}

std::string SecondsToLocalizedMinutes(float seconds, const Localisation& texts) {
    return ToText(std::trunc(seconds) / 60) + " " + texts.Translate("timer/m");
}

}  // namespace foundation
