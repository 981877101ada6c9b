#include "engine/core/DateTime.h"

#include "engine/core/Expect.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <ctime>

namespace {

constexpr std::int64_t perDay = Duration::secondsInDay * Duration::perSecond;

// The years 1 to 9999. Twice as much still fits into 64 bits, and so do sums.
constexpr std::int64_t mostDays = 3'652'059;

std::optional<std::int64_t> TicksOf(const DateTime::Parts& parts) {
    const std::chrono::year_month_day date{std::chrono::year(parts.year),
                                           std::chrono::month(static_cast<unsigned>(parts.month)),
                                           std::chrono::day(static_cast<unsigned>(parts.day))};
    const bool valid = date.ok() && parts.year >= 1 && parts.year <= 9999 && parts.hour >= 0 &&
                       parts.hour < 24 && parts.minute >= 0 && parts.minute < 60 && parts.second >= 0 &&
                       parts.second < 60;
    if (!valid) {
        return std::nullopt;
    }
    const std::int64_t days = std::chrono::sys_days(date).time_since_epoch().count();
    const std::int64_t seconds = days * Duration::secondsInDay + parts.hour * Duration::secondsInHour +
                                 parts.minute * 60 + parts.second;
    return (seconds + DateTime::unixStart) * Duration::perSecond;
}

// Empty for a whole second, unless the full fraction is wanted.
std::string FractionText(std::int64_t ticks, DateTime::Fraction fraction) {
    std::string text = fmt::format(".{:07}", std::abs(ticks % Duration::perSecond));
    if (fraction == DateTime::Fraction::Shortest) {
        text.resize(text.find_last_not_of(".0") + 1);
    }
    return text;
}

// Reads a text of fixed form. After the first mismatch nothing fits any more.
class DateReader {
public:
    explicit DateReader(std::string_view text) : _rest(text) {}

    int Digits(std::size_t count) {
        int number = 0;
        if (_rest.size() < count) {
            _fits = false;
        }
        for (std::size_t i = 0; _fits && i < count; ++i) {
            number = number * 10 + Digit(_rest[i]);
        }
        _rest.remove_prefix(_fits ? count : 0);
        return number;
    }

    void Must(char mark) { _fits = May(mark) && _fits; }

    bool May(char mark) {
        const bool found = _rest.starts_with(mark);
        _rest.remove_prefix(found);
        return found;
    }

    int Seconds() {
        const int hours = Digits(2);
        Must(':');
        const int minutes = Digits(2);
        Must(':');
        const int seconds = Digits(2);
        _fits = _fits && hours < 24 && minutes < 60 && seconds < 60;
        return hours * Duration::secondsInHour + minutes * 60 + seconds;
    }

    // Digits beyond the seventh are cut off.
    std::int64_t Fraction() {
        std::int64_t ticks = 0;
        if (May('.')) {
            std::size_t count = std::min(_rest.find_first_not_of("0123456789"), _rest.size());
            const std::size_t counted = std::min<std::size_t>(count, 7);
            ticks = Digits(counted);
            _rest.remove_prefix(count - counted);
            _fits = _fits && count > 0;
            for (; count < 7; ++count) {
                ticks *= 10;
            }
        }
        return ticks;
    }

    std::size_t Find(char mark) const { return _rest.find(mark); }
    bool Done() const { return _fits && _rest.empty(); }

private:
    int Digit(char letter) {
        _fits = _fits && letter >= '0' && letter <= '9';
        return letter - '0';
    }

    std::string_view _rest;
    bool _fits = true;
};

}  // namespace

Duration Duration::Seconds(double seconds) {
    Expect(!std::isnan(seconds), "A duration is a number of seconds.");
    constexpr double most = mostDays * secondsInDay;
    return {static_cast<std::int64_t>(std::round(std::clamp(seconds, -most, most) * perSecond))};
}

Duration::Parts Duration::Split() const {
    const std::int64_t seconds = ticks / perSecond;
    return {static_cast<int>(seconds / secondsInDay), static_cast<int>(seconds / secondsInHour % 24),
            static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60)};
}

std::string Duration::ToText() const {
    const Parts parts = Split();
    std::string text = ticks < 0 ? "-" : "";
    if (parts.days != 0) {
        text += fmt::format("{}.", std::abs(parts.days));
    }
    text += fmt::format("{:02}:{:02}:{:02}", std::abs(parts.hours), std::abs(parts.minutes),
                        std::abs(parts.seconds));
    return text + FractionText(ticks, DateTime::Fraction::Shortest);
}

std::optional<Duration> Duration::Parse(std::string_view text) {
    DateReader reader(text);
    const bool negative = reader.May('-');
    std::int64_t days = 0;
    if (const std::size_t point = reader.Find('.'); point < reader.Find(':') && point < 9) {
        days = reader.Digits(point);
        reader.Must('.');
    }
    const std::int64_t seconds = reader.Seconds();
    const std::int64_t ticks = seconds * perSecond + reader.Fraction();
    if (!reader.Done() || days >= mostDays) {
        return std::nullopt;
    }
    const std::int64_t total = days * perDay + ticks;
    return Duration{negative ? -total : total};
}

DateTime DateTime::Of(const Parts& parts) {
    const std::optional<std::int64_t> ticks = TicksOf(parts);
    Expect(ticks.has_value(), "A date is made of a real day and time.");
    return {*ticks};
}

DateTime DateTime::FromUnix(std::int64_t seconds) {
    return {(std::clamp(seconds, -unixStart, mostDays * Duration::secondsInDay - 1 - unixStart) + unixStart) *
            Duration::perSecond};
}

DateTime::Parts DateTime::Split() const {
    const std::int64_t second = ticks / Duration::perSecond % Duration::secondsInDay;
    const std::chrono::sys_days day{std::chrono::days(ticks / perDay - unixStart / Duration::secondsInDay)};
    const std::chrono::year_month_day date(day);
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            static_cast<int>(second / Duration::secondsInHour),
            static_cast<int>(second / 60 % 60),
            static_cast<int>(second % 60)};
}

std::string DateTime::ToText(Fraction fraction) const {
    const Parts parts = Split();
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", parts.year, parts.month, parts.day, parts.hour,
                       parts.minute, parts.second) +
           FractionText(ticks, fraction) + "Z";
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    DateReader reader(text);
    Parts date;
    date.year = reader.Digits(4);
    reader.Must('-');
    date.month = reader.Digits(2);
    reader.Must('-');
    date.day = reader.Digits(2);
    reader.Must('T');
    std::int64_t rest = reader.Seconds() * Duration::perSecond;
    rest += reader.Fraction();
    if (!reader.May('Z') && !reader.Done()) {
        const bool east = reader.May('+');
        if (!east) {
            reader.Must('-');
        }
        const std::int64_t hours = reader.Digits(2);
        reader.Must(':');
        const std::int64_t offset = (hours * 60 + reader.Digits(2)) * 60 * Duration::perSecond;
        rest += east ? -offset : offset;
    }
    const std::optional<std::int64_t> day = reader.Done() ? TicksOf(date) : std::nullopt;
    if (!day || *day + rest < 0 || *day + rest >= mostDays * perDay) {
        return std::nullopt;
    }
    return DateTime{*day + rest};
}

std::optional<DateTime> DateTime::Parse(std::string_view text, const char* format) {
    const std::string whole(text);
    std::tm read{};
    read.tm_mday = 1;
    const char* end = strptime(whole.c_str(), format, &read);
    const std::optional<std::int64_t> time =
        end && *end == '\0' ? TicksOf({read.tm_year + 1900, read.tm_mon + 1, read.tm_mday, read.tm_hour,
                                       read.tm_min, read.tm_sec})
                            : std::nullopt;
    return time ? std::optional(DateTime{*time}) : std::nullopt;
}
