#include "engine/core/Text.h"

#include <gtest/gtest.h>

#include <cstdint>

namespace {

TEST(TextTest, ReadsWholeAndFiniteNumbersOnly) {
    EXPECT_EQ(ToNumber<int>("-12"), -12);
    EXPECT_EQ(ToNumber<std::int64_t>("638000000000000000"), 638000000000000000);
    EXPECT_EQ(ToNumber<double>("1.5e3"), 1500);
    for (const char* text : {"", " 1", "1,5", "1.5x", "inf", "nan", "1e999"}) {
        EXPECT_FALSE(ToNumber<double>(text)) << text;
    }
    EXPECT_FALSE(ToNumber<int>("3000000000"));
    EXPECT_EQ(ToText(.1f), "0.1");
    EXPECT_EQ(ToText(100000.), "100000");
    EXPECT_EQ(ToText(1e300), "1e+300");
}

TEST(TextTest, SplitsAndTrims) {
    EXPECT_EQ(Split(",a,,b c,", ','), (std::vector<std::string_view>{"a", "b c"}));
    EXPECT_EQ(Trim(" \r\n a b\t"), "a b");
    EXPECT_EQ(Trim(" \t "), "");
    EXPECT_TRUE(EqualIgnoreCase("Chinese", "cHINESE"));
    EXPECT_FALSE(EqualIgnoreCase("a", "ab"));
    EXPECT_TRUE(ContainsIgnoreCase("IdleFARM", "farm"));
    EXPECT_EQ(WithoutStart(WithoutEnd("Level_1.json", ".json"), "Level_"), "1");
    EXPECT_EQ(WithoutStart("a", "ab"), "a");
    EXPECT_EQ(SplitCamelCase("myABCValue "), "My ABCValue");
}

TEST(TextTest, FillsPlaces) {
    EXPECT_EQ(Fill("Income x{0} for {1}", {"2", "{0} h"}), "Income x2 for {0} h");
    EXPECT_EQ(Fill("{1}, {0} and {1}", {"a", "b"}), "b, a and b");
    EXPECT_EQ(Fill("{2} {x} { {0", {"a"}), "{2} {x} { {0");
    EXPECT_EQ(Fill("{{0}}", {"a"}), "{a}");
}

TEST(TextTest, TakesCharactersOfAnyLength) {
    std::string_view text = "aé中😀\xE4";
    for (const char32_t character : {U'a', U'é', U'中', U'😀'}) {
        EXPECT_EQ(TakeCharacter(text), character);
    }
    TakeCharacter(text);  // half a character is no reason to go on for ever
    EXPECT_EQ(text, "");
}

}  // namespace
