#include "engine/core/BigInt.h"
#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "engine/device/Background.h"
#include "engine/device/FakeDevice.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "foundation/FormattingUtils.h"
#include "foundation/MailLink.h"
#include "foundation/ScientificNotation.h"
#include "foundation/TimeFormat.h"

#include <gtest/gtest.h>

#include <limits>

using namespace foundation;

namespace {

TEST(ScientificNotation, WritesAmountsShort) {
    const std::pair<double, std::string> cases[] = {
        {0, "0"},
        {79.99999821186066, "80"},
        {-5, "-5"},
        {9999.9, "9999"},
        {9999.9999, "10 K"},
        {10000, "10 K"},
        {10050, "10.0 K"},
        {12345, "12.3 K"},
        {99990, "99.9 K"},
        {100500, "100 K"},
        {999300, "999 K"},
        {999400, "1 M"},
        {999999, "1 M"},
        {1050000, "1.05 M"},
        {1500000, "1.50 M"},
        {1e15, "1 AA"},
        {1e306, "1 TTTTT"},
        {-50000, "-50000"},
        {std::numeric_limits<double>::quiet_NaN(), "0"},
        {std::numeric_limits<double>::infinity(), "179 TTTTT"},
    };
    for (const auto& [value, text] : cases) {
        EXPECT_EQ(ToShortString(value), text);
        if (value >= 10000 && value < 1e300) {
            EXPECT_EQ(ToShortString(BigInt(value)), text);
        }
    }
    EXPECT_EQ(ToShortString(*BigInt::Parse("-100000000000000000000")), "-100000000000000000000");
    EXPECT_EQ(ToFullString(1000), "1000");
    EXPECT_EQ(ToFullString(1013000), "1,013,000");
}

TEST(TimeFormat, WritesDurationsInWordsAndAsAClock) {
    const TempFolder files;
    Clock clock;
    Background background;
    Preferences preferences(files.folder, background, clock);
    const Localisation texts(Folder::Assets().Read("texts/texts.csv").value(), preferences);
    const struct {
        double seconds;
        const char* passing;
        const char* clock;
        const char* words;
        const char* label;
    } cases[] = {
        {45, "45s", "00:45", "45 seconds", "45s"},
        {.01, "1s", "00:01", nullptr, "1s"},
        {60, "1m", "01:00", "1 minute", "1 min"},
        {125, "2m 5s", "02:05", "125 seconds", "2m 5s"},
        {3600, "1h", "1:00:00", "1 hour", "1h"},
        {3661, "1h 1m", "1:01:01", "3661 seconds", "1h 1m"},
        {5400, "1h 30m", "1:30:00", "90 minutes", "1h 30m"},
        {28800, "8h", "8:00:00", "8 hours", "8h"},
        {90061, "1d 1h", "1 d 1:01:01", "90061 seconds", "1d 1h"},
        {172805, "2d", "2 d 0:00:05", "172805 seconds", "2d"},
        {std::numeric_limits<float>::max(), "∞", "∞", nullptr, "∞"},
    };
    for (const auto& [seconds, passing, asClock, words, label] : cases) {
        EXPECT_EQ(SecondsToLocalizedTime(seconds, texts), passing);
        EXPECT_EQ(SecondsToTime(seconds, texts), asClock);
        EXPECT_EQ(SecondsToLabel(seconds, texts), label);
        if (words) {
            EXPECT_EQ(SecondsToWords(seconds, texts), words);
        }
    }
    EXPECT_EQ(ToLocalizedFormattedString(Duration::Seconds(7200), texts, false), "2h 0m");
    EXPECT_EQ(SecondsToHours(93599), "25:59");
}

TEST(FormattingUtils, CutsATextBetweenItsCharacters) {
    const std::pair<int, const char*> cases[] = {{0, ""}, {3, "农a场"}, {5, "农a..."}, {6, "农a场bcd"}};
    for (const auto& [room, text] : cases) {
        EXPECT_EQ(ClampWithEllipsis("农a场bcd", room), text);
    }
}

TEST(FormattingUtils, MultipliesAPriceAndKeepsItsSeparators) {
    const struct {
        const char* price;
        double factor;
        const char* expected;
    } cases[] = {
        {"$4.99", 2, "$9.98"},
        {"1.234,56 €", 2, "2.469,12 €"},
        {"¥1,234", 2, "¥2,468"},
        {"1 299,90 zł", 3, "3 899,70 zł"},
        {"R$ 999,90", 2, "R$ 1999,80"},
        {"$5", 2, ""},
        {"1,234,567", 1, "1,234,567"},
        {"1\u00A0234,56\u00A0€", 2, "2\u00A0469,12\u00A0€"},
        {"CHF 1’234.50", 2, "CHF 2’469.00"},
        {"12 345 678 ₽", 2, "24 691 356 ₽"},
    };
    for (const auto& [price, factor, expected] : cases) {
        EXPECT_EQ(ProcessFakePrice(price, factor), expected);
    }
}

TEST(FormattingUtils, CountsBytesInTheirUnits) {
    const std::pair<std::int64_t, const char*> cases[] = {
        {0, "0B"}, {1023, "1023B"}, {-1536, "-1.5KB"}, {1048575, "1024KB"}, {INT64_MAX, "8EB"}};
    for (const auto& [count, text] : cases) {
        EXPECT_EQ(BytesToString(count), text);
    }
}

TEST(Mail, EncodesItsTextInTheLink) {
    FakeDevice device;
    SendMail(device, "help@farm.example", "Hi there+", "a&b\n農");
    EXPECT_EQ(device.opened, "mailto:help@farm.example?subject=Hi%20there%2B&body=a%26b%0A%E8%BE%B2");
}

TEST(FormattingUtils, ColoursATextWithoutItsOpacity) {
    EXPECT_EQ(GetColoredRichText("x", {1, 0, 0, .5f}), "<color=#FF0000>x</color>");
}

}  // namespace
