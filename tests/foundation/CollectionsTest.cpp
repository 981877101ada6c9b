#include "foundation/Amounts.h"
#include "foundation/Collections.h"
#include "foundation/MathUtility.h"
#include "foundation/ScrollSpan.h"

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <string>

using namespace foundation;

namespace {

using Numbers = std::vector<int>;
using Amounts = std::map<std::string, int>;

bool IsEven(int number) { return number % 2 == 0; }

TEST(Collections, FindAddAndRemove) {
    Numbers list{1};
    AddOnce(list, {2, 2, 1, 3, 4});
    EXPECT_EQ(list, (Numbers{1, 2, 3, 4}));
    EXPECT_EQ(RemoveLast(list, IsEven), 4);
    EXPECT_EQ(RemoveFirst(list, IsEven), 2);
    EXPECT_EQ(RemoveFirst(list, IsEven), std::nullopt);
    GetOrAddValue(list, IsEven, [] { return 6; }) += 2;
    GetOrAddValue(list, IsEven) += 2;
    EXPECT_EQ(list, (Numbers{1, 3, 10}));
    EXPECT_EQ(ClampIndex(list, 3), 2);
    EXPECT_EQ(ClampIndex(Numbers(), 3), -1);
    EXPECT_FALSE(IsValidIndex(list, -1) || IsValidIndex(list, 3));
    EXPECT_EQ(FirstOrDefault(Amounts{{"egg", 2}}, "milk"), 0);
}

TEST(Collections, AreSelectedByTypeAndMappedToPlaces) {
    struct Animal {
        virtual ~Animal() = default;
    };
    struct Cow : Animal {};
    const std::vector<std::shared_ptr<Animal>> animals{std::make_shared<Animal>(), std::make_shared<Cow>()};
    EXPECT_EQ(FirstOrDefaultType<Cow>(animals), animals[1].get());
    EXPECT_EQ(FirstOrDefaultType<Cow>(animals, [](const Cow&) { return false; }), nullptr);
    EXPECT_EQ(DumpTypes(animals), "[Animal,Cow]");
    const auto toCow = [](const auto& animal) { return std::dynamic_pointer_cast<Cow>(animal); };
    EXPECT_EQ(SelectNotNull(animals, toCow).size(), 1u);

    const auto half = [](int number) { return number / 2; };
    EXPECT_EQ(MapToArray(Numbers{2, 6}, 4, half, std::negate<>()), (Numbers{0, -2, 0, -6}));
    EXPECT_THROW(MapToArray(Numbers{8}, 4, half, half), Fault);
}

TEST(Collections, WaitForAllValuesInTheirOrder) {
    Lifetime life;
    Deferred<int> first;
    Deferred<int> second;
    const auto values = AllValues<int>(life, {first.Get(), second.Get()});
    second.Complete(2);
    first.Complete(1);
    EXPECT_EQ(values.Value(), (Numbers{1, 2}));
}

TEST(Collections, SplitArraysAreEmptyIfAPartIsNoNumber) {
    EXPECT_EQ(SplitIntArray("1,, +2", ','), (Numbers{1, 2}));
    EXPECT_EQ(SplitIntArray("1,x", ','), Numbers());
    EXPECT_EQ(SplitLongArray("5000000000", ','), std::vector<std::int64_t>{5000000000});
    EXPECT_EQ(SplitFloatArray("1,5;2.5", ';'), (std::vector<float>{1.5f, 2.5f}));
}

TEST(Amounts, AreAddedTakenAndCompared) {
    Amounts owned{{"egg", 5}};
    AddValues(owned, {{"egg", 2}, {"milk", 3}});
    EXPECT_EQ(ToPrettyString(owned), "[('egg', '7'), ('milk', '3')]");
    EXPECT_THROW(SubtractValues(owned, {{"egg", 1}, {"wool", 1}}), Fault);
    EXPECT_EQ(ValuesSum(owned), 10);
    SubtractValues(owned, {{"egg", 1}, {"wool", 1}}, 10);
    EXPECT_TRUE(EqualValues(owned, {{"egg", 6}, {"milk", 3}, {"wool", 9}}));
    EXPECT_FALSE(EqualValues(owned, {{"egg", 6}, {"milk", 3}, {"hay", 9}}));
    EXPECT_EQ(ValuesSum(Amounts{{"a", 2147483647}, {"b", 1}}), 2147483648);
    using Weights = std::map<int, double>;
    EXPECT_TRUE(EqualValues(Weights{{1, 1.}}, Weights{{1, 1.05}}, .1));
    EXPECT_FALSE(EqualValues(Weights{{1, 1.}}, Weights{{1, 1.2}}, .1));
}

TEST(MathUtility, SumsProgressions) {
    EXPECT_EQ(ArithmeticProgression(1, 2, 3), 5);
    EXPECT_EQ(ArithmeticProgressionSum(1, 1, 1, 4), 10);
    EXPECT_EQ(GeometricProgressionSum(1, 2, 1, 4), 15);
    EXPECT_EQ(GeometricProgressionSum(3, 1, 2, 5), 15);
}

TEST(ScrollSpan, ScrollsNoFurtherThanNeeded) {
    const ScrollSpan span{.viewport = 100, .content = 400, .scrolled = 50};
    const std::pair<float, float> cases[] = {{100, 50}, {40, 30}, {160, 70}, {395, 300}};
    for (const auto& [element, scrolled] : cases) {
        EXPECT_EQ(span.PositionOfVisibility(element, 20), scrolled) << element;
        EXPECT_EQ(span.IsFullyVisible(element, 20), scrolled == 50) << element;
    }
    EXPECT_EQ(span.PositionOfCenter(200), 150);
    EXPECT_EQ(span.PositionToLeftOrRight(100, 20, 5).scrolled, 85);
    EXPECT_FALSE(span.PositionToLeftOrRight(390, 20, 5).left);
    EXPECT_EQ(span.PositionOfRow(10, 3, 4), 100);
    EXPECT_EQ((ScrollSpan{.viewport = 100, .content = 50}).PositionOfCenter(40), 0);
}

}  // namespace
