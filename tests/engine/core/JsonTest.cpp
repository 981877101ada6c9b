#include "engine/core/BigInt.h"
#include "engine/core/Color.h"
#include "engine/core/DateTime.h"
#include "engine/core/Geometry.h"
#include "engine/core/Json.h"

#include <gmock/gmock.h>

namespace shop {

enum class Mode { Single, Max };
constexpr EnumName modeNames[] = {{"Single", 0}, {"Max", 1}};
constexpr std::span<const EnumName> NamesOf(Mode) { return modeNames; }

class IReward {
public:
    virtual ~IReward() = default;
};

class CoinReward final : public IReward {
public:
    void Visit(Fields& f) { f("_amount", _amount)("_mode", _mode); }

private:
    BigInt _amount = 5;
    Mode _mode = Mode::Single;
};

class PackReward final : public IReward {
public:
    void Visit(Fields& f) { f("_rewards", rewards)("_size", size); }
    std::vector<std::shared_ptr<IReward>> rewards;
    std::uint8_t size = 1;
};

struct Goods {
    void Visit(Fields& f) { f("name", name)("place", place)("price", price)("reward", reward)("next", next); }
    std::string name = "none";
    Vec2 place;
    float price = 1;
    std::shared_ptr<IReward> reward;
    std::shared_ptr<Goods> next;
};

struct Everything {
    void Visit(Fields& f) {
        f("on", on)("big", big)("date", date)("span", span)("color", color)("map", map)("maybe", maybe)(
            "list", list);
    }
    bool on = false;
    BigInt big;
    DateTime date;
    Duration span;
    Color color;
    std::map<std::string, int> map;
    std::optional<double> maybe;
    std::vector<Goods> list;
};

}  // namespace shop

template<>
Type Describe<shop::CoinReward>() {
    return Class<shop::CoinReward>("Models.Rewards.CoinReward").Is<shop::IReward>().From("_amount", "_mode");
}
template<>
Type Describe<shop::PackReward>() {
    return Class<shop::PackReward>("Models.Rewards.PackReward").Is<shop::IReward>().From("_size");
}

namespace {

using namespace shop;

const TypeList& Types() {
    static const TypeList types = TypeList().Add<CoinReward, PackReward>();
    return types;
}

TEST(Json, WrittenReadAndWrittenAgainIsTheSame) {
    const std::string text =
        R"({"on":true,"big":"QEIP","date":"2026-01-09T09:00:00.5Z","span":"1.02:03:04","color":"#5A3125",)"
        R"("map":{"a":1,"b":-2},"maybe":0.1,"list":[{"name":"Caf\u00e9 \"x\"\n","place":[1.5,-2],"price":3,)"
        R"("reward":{"$type":"Models.Rewards.PackReward","_rewards":[{"$type":"Models.Rewards.CoinReward","_amount":"/w==",)"
        R"("_mode":"Max"},null],"_size":2},"next":{"name":"","place":[0,0],"price":1,"reward":null,"next":null}}]})";
    Everything value;
    JsonMistakes mistakes;
    ASSERT_TRUE(ReadJson("all.json", text, Types(), value, mistakes));
    EXPECT_THAT(mistakes, testing::IsEmpty());
    std::string expected = text;
    expected.replace(expected.find("\\u00e9"), 6, "é");
    EXPECT_EQ(WriteJson(Types(), value), expected);

    for (const TypeForm form : {TypeForm::Tagged, TypeForm::Member}) {
        const std::string written =
            WriteJson(Types(), value, {.types = form, .indented = true, .namedEnums = false});
        Everything again;
        ASSERT_TRUE(ReadJson("again.json", written, Types(), again, mistakes));
        EXPECT_EQ(WriteJson(Types(), again), expected);
    }
    EXPECT_THAT(mistakes, testing::IsEmpty());
}

TEST(Json, AMistakeNamesItsPlaceAndTheRestIsRead) {
    Everything value;
    JsonMistakes mistakes;
    constexpr std::string_view text = R"json({
  "LIST": [
    {"name": 7, "price": "dear", "unknown": {}},
    {"place": [1], "price": 1e60,
     "reward": {"$type": "Models.Nothing", "_amount": 3}},
    {"reward": "PackReward(300)"}, {"reward": "CoinReward(12, max)", "name": "last"}]})json";
    EXPECT_TRUE(ReadJson("shop.json", text, Types(), value, mistakes));
    EXPECT_THAT(mistakes,
                testing::ElementsAre(
                    "shop.json:3: list[0].name: expected a text, found a number",
                    "shop.json:3: list[0].price: expected a number, found a text",
                    "shop.json:4: list[1].place: expected 2 numbers, found 1",
                    "shop.json:4: list[1].price: the number 1e60 is too large",
                    "shop.json:5: list[1].reward: unknown class \"Models.Nothing\"",
                    "shop.json:6: list[2].reward._size: expected a whole number from 0 to 255, found 300"));
    ASSERT_EQ(value.list.size(), 4u);
    EXPECT_EQ(value.list[0].name, "none");
    EXPECT_FALSE(value.list[1].reward);
    EXPECT_EQ(WriteJson(Types(), value.list[3].reward),
              R"({"$type":"Models.Rewards.CoinReward","_amount":"DA==","_mode":"Max"})");
}

TEST(Json, WhatIsNoJsonChangesNothing) {
    const std::pair<const char*, const char*> cases[] = {
        {"{\"on\": true,\n \"big\" 3}", "x:2: expected ':' after \"big\""},
        {"{\"on\": tru}", "x:1: \"tru\" is no value"},
        {"", "x:1: expected a value"},
        {"[1, 2", "x:1: expected ',' or ']'"},
        {"{\"a\": \"b\n\"}", "x:1: a text without an end"},
        {"{} {}", "x:1: something follows after the end"},
    };
    for (const auto& [text, mistake] : cases) {
        Everything value;
        JsonMistakes mistakes;
        EXPECT_FALSE(ReadJson("x", text, Types(), value, mistakes));
        EXPECT_THAT(mistakes, testing::ElementsAre(mistake));
        EXPECT_FALSE(value.on);
    }
    Everything value;
    JsonMistakes mistakes;
    EXPECT_FALSE(ReadJson("x", std::string(100000, '['), Types(), value, mistakes));
}

}  // namespace
