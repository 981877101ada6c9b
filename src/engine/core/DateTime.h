#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A span of time, counted in steps of 100 ns as in saves and texts.
struct Duration {
    // All have the sign of the whole.
    struct Parts {
        int days = 0;
        int hours = 0;
        int minutes = 0;
        int seconds = 0;
    };

    static constexpr std::int64_t perSecond = 10'000'000;
    static constexpr int secondsInHour = 3600;
    static constexpr int secondsInDay = 24 * secondsInHour;

    static Duration Seconds(double seconds);  // cut to 10,000 years if it is longer

    double TotalSeconds() const { return static_cast<double>(ticks) / perSecond; }
    Parts Split() const;

    std::string ToText() const;  // [-][days.]hh:mm:ss[.fffffff]
    static std::optional<Duration> Parse(std::string_view text);

    friend auto operator<=>(const Duration&, const Duration&) = default;
    friend Duration operator+(Duration a, Duration b) { return {a.ticks + b.ticks}; }
    friend Duration operator-(Duration a, Duration b) { return {a.ticks - b.ticks}; }
    friend Duration operator-(Duration a) { return {-a.ticks}; }

    std::int64_t ticks = 0;
};

// A date and the time of day, as steps of 100 ns since the first day of the year 1. Everything that is kept
// or compared is universal time; a local time exists only for a moment, to be shown or to find out whether it
// is night.
struct DateTime {
    struct Parts {
        int year = 1;
        int month = 1;
        int day = 1;
        int hour = 0;
        int minute = 0;
        int second = 0;
    };

    static DateTime Of(const Parts& parts);          // they must be a real date
    static DateTime FromUnix(std::int64_t seconds);  // cut to the years 1 to 9999

    Parts Split() const;
    DateTime Midnight() const { return {ticks - ticks % (Duration::secondsInDay * Duration::perSecond)}; }

    // 2026-01-09T09:00:00.5Z; on request always with seven digits after the point.
    enum class Fraction { Shortest, Full };
    std::string ToText(Fraction fraction = Fraction::Shortest) const;

    // A text with an offset is converted to universal time; one without any mark is taken as universal.
    static std::optional<DateTime> Parse(std::string_view text);

    // For any other notation, with a format as for strptime: "%d.%m.%Y". The text is taken as universal time.
    static std::optional<DateTime> Parse(std::string_view text, const char* format);

    friend auto operator<=>(const DateTime&, const DateTime&) = default;
    friend DateTime operator+(DateTime time, Duration span) { return {time.ticks + span.ticks}; }
    friend DateTime operator-(DateTime time, Duration span) { return {time.ticks - span.ticks}; }
    friend Duration operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }

    static constexpr std::int64_t unixStart = 62'135'596'800;  // in seconds

    std::int64_t ticks = 0;
};
