#include "engine/core/DateTime.h"
#include "engine/core/Expect.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

TEST(DateTimeTest, CountsFromTheYearOne) {
    EXPECT_EQ(DateTime().ToText(), "0001-01-01T00:00:00Z");
    EXPECT_EQ(DateTime::FromUnix(86400).ToText(), "1970-01-02T00:00:00Z");
    EXPECT_EQ(DateTime::FromUnix(INT64_MAX).ToText(), "9999-12-31T23:59:59Z");
    EXPECT_EQ(DateTime::Of({2026, 1, 9, 9}).ticks, 639035460000000000);
    EXPECT_EQ(DateTime::Of({2024, 2, 29, 23, 59, 59}).Midnight(), DateTime::Of({2024, 2, 29}));
    EXPECT_THROW((void)DateTime::Of({2023, 2, 29}), Fault);
}

TEST(DateTimeTest, ReadsWhatItWrites) {
    for (const char* text :
         {"2026-01-09T09:00:00Z", "2026-12-31T23:59:59.0000001Z", "2026-01-09T09:00:00.25Z",
          "0001-01-01T00:00:00Z", "9999-12-31T23:59:59.9999999Z"}) {
        EXPECT_EQ(DateTime::Parse(text).value().ToText(), text);
    }
    EXPECT_EQ(DateTime::Of({2026, 1, 9}).ToText(DateTime::Fraction::Full), "2026-01-09T00:00:00.0000000Z");
}

TEST(DateTimeTest, BringsOffsetsToUniversalTime) {
    const DateTime nine = DateTime::Of({2026, 1, 9, 9});
    for (const char* text :
         {"2026-01-09T09:00:00", "2026-01-09T12:00:00+03:00", "2026-01-08T23:30:00.000000000-09:30"}) {
        EXPECT_EQ(DateTime::Parse(text), nine) << text;
    }
}

TEST(DateTimeTest, RefusesWhatIsNoDate) {
    for (const char* text :
         {"", "2026", "2026-01-09", "2026-02-30T00:00:00Z", "2026-01-09T24:00:00Z", "2026-01-09T09:00:00ZZ",
          "2026-01-09T09:00:00.Z", "2026-01-09T09:00:00+3", "0001-01-01T00:00:00+01:00",
          "9999-12-31T23:30:00-01:00", "2026-1-09T09:00:00Z"}) {
        EXPECT_FALSE(DateTime::Parse(text)) << text;
    }
}

TEST(DurationTest, ReadsWhatItWrites) {
    const std::pair<double, const char*> cases[] = {
        {0, "00:00:00"},      {59.5, "00:00:59.5"},   {90061, "1.01:01:01"},
        {-3600, "-01:00:00"}, {259200, "3.00:00:00"},
    };
    for (const auto& [seconds, text] : cases) {
        EXPECT_EQ(Duration::Seconds(seconds).ToText(), text);
        EXPECT_EQ(Duration::Parse(text), Duration::Seconds(seconds));
    }
    for (const char* text :
         {"", "1", "01:00", "25:00:00", "1.2.01:00:00", "99999999999.00:00:00", "99999999.00:00:00"}) {
        EXPECT_FALSE(Duration::Parse(text)) << text;
    }
}

TEST(DurationTest, SplitsWithTheSignOfTheWhole) {
    const Duration::Parts parts = Duration::Seconds(-90061).Split();
    EXPECT_EQ(parts.days, -1);
    EXPECT_EQ(parts.hours, -1);
    EXPECT_EQ(parts.seconds, -1);
}

TEST(DurationTest, TakesAnyNumberOfSeconds) {
    EXPECT_GT(DateTime::Of({9999, 12, 31}) + Duration::Seconds(INFINITY), DateTime::Of({9999, 12, 31}));
    EXPECT_EQ(Duration::Seconds(-1e300), -Duration::Seconds(1e300));
    EXPECT_THROW((void)Duration::Seconds(NAN), Fault);
}

}  // namespace
