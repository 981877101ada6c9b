#include "engine/core/BigInt.h"
#include "engine/core/Expect.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <limits>

namespace {

BigInt Big(std::string_view digits) { return BigInt::Parse(digits).value(); }

constexpr std::int64_t most = std::numeric_limits<std::int64_t>::max();
constexpr std::int64_t least = std::numeric_limits<std::int64_t>::min();

TEST(BigIntTest, CrossesTheLimitOfOrdinaryNumbersBothWays) {
    EXPECT_EQ((BigInt(most) + 1).ToText(), "9223372036854775808");
    EXPECT_EQ((BigInt(least) - 1).ToText(), "-9223372036854775809");
    EXPECT_EQ((-BigInt(least)).ToText(), "9223372036854775808");
    EXPECT_EQ((BigInt(most) * most).ToText(), "85070591730234615847396907784232501249");
    EXPECT_EQ(BigInt(most) + 1 - 1, most);
    EXPECT_EQ(Big("-9223372036854775809") + 1, least);
    EXPECT_GT(BigInt(most) + 1, most);
    EXPECT_LT(BigInt(least) - 1, least);
}

TEST(BigIntTest, ReadsWholeNumbersDigitByDigit) {
    for (const char* text : {"0", "-7", "9223372036854775808", "-100000000000000000000000000000000"}) {
        EXPECT_EQ(Big(text).ToText(), text);
    }
    const std::pair<const char*, const char*> otherForms[] = {
        {"1e23", "100000000000000000000000"},
        {"-1.25e+3", "-1250"},
        {"5.0", "5"},
        {"1200E-2", "12"},
    };
    for (const auto& [text, digits] : otherForms) {
        EXPECT_EQ(Big(text).ToText(), digits);
    }
    for (const char* text :
         {"", "-", "+1", " 1", "0x10", "--1", "1.5", "15e-1", "1e", "e3", "1.2.3", "1e999999999"}) {
        EXPECT_FALSE(BigInt::Parse(text)) << text;
    }
}

TEST(BigIntTest, ConvertsToBytesAndBack) {
    const std::pair<BigInt, std::string> cases[] = {
        {0, std::string(1, '\0')},
        {1, "\x01"},
        {-1, "\xFF"},
        {127, "\x7F"},
        {-128, "\x80"},
        {255, std::string("\xFF\0", 2)},
        {1000, "\xE8\x03"},
        {1000000, "\x40\x42\x0F"},
        {Big("18446744073709551616"), std::string(8, '\0') + '\x01'},
        {Big("-9223372036854775809"), "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x7F\xFF"},
    };
    for (const auto& [value, bytes] : cases) {
        EXPECT_EQ(value.ToBytes(), bytes) << value.ToText();
        EXPECT_EQ(BigInt::FromBytes(bytes), value);
    }
    EXPECT_EQ(BigInt::FromBytes(""), 0);
}

TEST(BigIntTest, BecomesTheNearestDouble) {
    const BigInt tie = BigInt(0x1p64) + 2048;  // halfway between two doubles
    EXPECT_EQ(tie.ToDouble(), 0x1p64);
    EXPECT_EQ((tie + 1).ToDouble(), 0x1p64 + 4096);
    EXPECT_EQ((-tie - 1).ToDouble(), -0x1p64 - 4096);
    EXPECT_EQ(BigInt(1e300).ToDouble(), 1e300);
    EXPECT_EQ((BigInt(1e300) * BigInt(1e300)).ToDouble(), std::numeric_limits<double>::infinity());
}

TEST(BigIntTest, CutsFractionsOff) {
    EXPECT_EQ(BigInt(2.9), 2);
    EXPECT_EQ(BigInt(-2.9), -2);
    EXPECT_EQ(BigInt(10).Times(.7), 7);
    EXPECT_EQ(BigInt(7).Times(.5), 3);
    EXPECT_EQ(BigInt(-7).Times(.5), -3);
}

TEST(BigIntTest, LosesNoDigitOfALargeProduct) {
    EXPECT_EQ(BigInt(most).Times(3), BigInt(most) * 3);
    EXPECT_EQ(Big("100000000000000000000000000000001").Times(1.5).ToText(),
              "150000000000000000000000000000001");
    EXPECT_EQ((BigInt(1e300) * BigInt(1e300)).Times(0), 0);
    EXPECT_EQ(BigInt(1).Times(1e300), BigInt(1e300));
}

TEST(BigIntTest, RefusesWhatIsNoNumber) {
    const double infinite = std::numeric_limits<double>::infinity();
    EXPECT_THROW((void)BigInt(infinite), Fault);
    EXPECT_THROW((void)BigInt(infinite - infinite), Fault);
    EXPECT_THROW((void)BigInt(0).Times(infinite), Fault);
}

TEST(BigIntTest, RatioWorksBeyondTheRangeOfADouble) {
    const BigInt huge = BigInt(1e300) * BigInt(1e300);
    EXPECT_DOUBLE_EQ(Ratio(huge, huge * 4), .25);
    EXPECT_EQ(Ratio(0, huge), 0);
    EXPECT_EQ(Ratio(0, 0), 0);
    EXPECT_EQ(Ratio(5, 0), std::numeric_limits<double>::infinity());
}

}  // namespace
