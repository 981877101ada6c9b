#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "engine/device/TempFolder.h"
#include "foundation/DependentRandom.h"
#include "foundation/Picks.h"
#include "foundation/Range.h"

#include <gtest/gtest.h>

#include <initializer_list>

using namespace foundation;

namespace {

class Draws : public IRandom {
public:
    Draws(std::initializer_list<double> draws) : _draws(draws) {}
    double Next() override { return _draws[_next++ % _draws.size()]; }

private:
    std::vector<double> _draws;
    std::size_t _next = 0;
};

const CachedDependentChanceProvider chances;

class Forgetful : public IRollHistorySerializer {
    void Serialize(const RollHistory&) override {}
    RollHistory Deserialize() override { return {}; }
};

TEST(DependentRandom, EachMissMakesTheNextHitLikelier) {
    Draws draws{.30, .60, .90, .999, .30, .29};
    Forgetful serializer;
    DependentRandom random(draws, serializer, chances);
    for (const bool hit : {false, false, false, true}) {
        EXPECT_EQ(random.Roll("chest", .5f), hit);
    }
    EXPECT_FALSE(random.Roll("animation", .5f));  // another key is untouched
    EXPECT_TRUE(random.Roll("chest", .5f));
}

TEST(DependentRandom, GoesOnWhereTheLastRunEnded) {
    const TempFolder files;
    FileRollHistorySerializer serializer(files.folder, "rolls");
    Draws draws{.3};
    DependentRandom(draws, serializer, chances).Roll("chest", .5f);  // forgotten without a Release
    {
        DependentRandom random(draws, serializer, chances);
        EXPECT_FALSE(random.Roll("chest", .5f));
        random.Release();
    }
    EXPECT_TRUE(DependentRandom(draws, serializer, chances).Roll("chest", .5f));
}

TEST(DependentRandom, TheOutcomeRolledLastIsLeastLikely) {
    Draws draws{.1, .1, .99};
    Forgetful serializer;
    DependentRandom random(draws, serializer, chances);
    const float equal[] = {1, 1, 1};
    EXPECT_EQ(random.Roll("idle", equal), 0);
    EXPECT_EQ(random.Roll("idle", equal), 0);  // 0 has a fifth now
    const float none[] = {0, 0, 0};
    EXPECT_EQ(random.Roll("none", none), 2);
}

TEST(Picks, TakeEachThingOnceAndNothingWithoutWeight) {
    Random random(7);
    const std::vector<int> some = RandomItems(std::vector{1, 2, 3}, 2, random);
    EXPECT_EQ(some.size(), 2u);
    EXPECT_NE(some[0], some[1]);
    EXPECT_EQ(RandomItems(std::vector{1, 2, 3}, 9, random).size(), 3u);
    Draws highest{.9999999};
    const float weights[] = {0, 1, 0};
    EXPECT_EQ(WeightedIndex(weights, highest), 1);
}

TEST(Range, OrdersItsEnds) {
    const Range range(7, 3);
    EXPECT_EQ(range.ToString(), "[3, 7]");
    EXPECT_EQ(Range(2, 5).GetMiddle(), 4);
    Random random(1);
    EXPECT_EQ(Range(0, 12).GetRandom(random, 5) % 5, 0);
    EXPECT_FLOAT_EQ(RangeF(2, 4).ClampDelta(3.5f, 1), .5f);
    EXPECT_EQ(RangeF(1, 3) * -1, RangeF(-3, -1));
}

TEST(Range, IsOneNumberOrTwoInFiles) {
    struct Both {
        void Visit(Fields& f) { f("whole", whole)("real", real); }
        Range whole;
        RangeF real;
    };
    const std::pair<const char*, const char*> cases[] = {
        {R"({"whole":16777217,"real":2})", R"({"whole":16777217,"real":2.0})"},
        {R"({"whole":[9,-5],"real":[0.5,1e6,7]})", R"({"whole":[-5,9],"real":[0.5,1000000.0]})"},
        {R"({"whole":1.5,"real":[]})", R"({"whole":0,"real":0.0})"},
    };
    for (const auto& [text, written] : cases) {
        Both both;
        JsonMistakes mistakes;
        ReadJson("x", text, TypeList(), both, mistakes);
        EXPECT_EQ(WriteJson(TypeList(), both), written);
    }
    Both both;
    JsonMistakes mistakes;
    const std::string columns[] = {"whole", "real"};
    const std::string cells[] = {"10-19", "0.5"};
    ReadRow({"x.csv", 2, columns, cells}, TypeList(), both, mistakes);
    EXPECT_EQ(both.whole, Range(10, 19));
    EXPECT_EQ(both.real, RangeF(0.5f));
}

}  // namespace
