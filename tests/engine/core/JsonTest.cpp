#include "engine/core/BigInt.h"
#include "engine/core/Color.h"
#include "engine/core/DateTime.h"
#include "engine/core/Geometry.h"
#include "engine/core/Json.h"
#include "engine/core/JsonNode.h"
#include "engine/core/Log.h"

#include <gmock/gmock.h>

#include <cmath>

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
        f("on", on)("big", big)("date", date)("span", span)("color", color)("cell", cell)("map", map)(
            "maybe", maybe)("list", list);
    }
    bool on = false;
    BigInt big;
    DateTime date;
    Duration span;
    Color color;
    Vec2i cell;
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
    constexpr std::string_view plain =
        R"({"on":true,"big":1000000,"date":"2026-01-09T09:00:00.5Z","span":"1.02:03:04","color":"#5A3125",)"
        R"("cell":[16777217,-2],"map":{"a":1,"b":-2},"maybe":0.1,"list":[{"name":"Café \"x\"\n\u0001",)"
        R"("place":[1.5,-2.0],"price":300000.0,"reward":{"$type":"Models.Rewards.PackReward","_rewards":[)"
        R"({"$type":"Models.Rewards.CoinReward","_amount":-1,"_mode":1},null],"_size":2},"next":)"
        R"({"name":"","place":[0.0,0.0],"price":1e-10,"reward":null,"next":null}}]})";
    constexpr std::string_view save =
        R"({"on":true,"big":"QEIP","date":"2026-01-09T09:00:00.5Z","span":"1.02:03:04","color":"#5A3125",)"
        R"("cell":[16777217,-2],"map":{"a":1,"b":-2},"maybe":0.1,"list":[{"name":"Café \"x\"\n\u0001",)"
        R"("place":[1.5,-2.0],"price":300000.0,"reward":{"t":"Rewards.PackReward","v":{"_rewards":[)"
        R"({"t":"Rewards.CoinReward","v":{"_amount":"/w==","_mode":1}},null],"_size":2}},"next":)"
        R"({"name":"","place":[0.0,0.0],"price":1e-10}}]})";
    Everything value;
    JsonMistakes mistakes;
    ASSERT_TRUE(ReadJson("all.json", plain, Types(), value, mistakes));
    EXPECT_EQ(WriteJson(Types(), value, JsonForm::Save), save);
    for (const JsonForm form : {JsonForm::Plain, JsonForm::Data, JsonForm::Save}) {
        Everything again;
        // A deciphered save ends in zero bytes.
        const std::string text = WriteJson(Types(), value, form) + std::string(3, '\0');
        ASSERT_TRUE(ReadJson("again.json", text, Types(), again, mistakes, form));
        EXPECT_EQ(WriteJson(Types(), again), plain);
    }
    EXPECT_THAT(mistakes, testing::IsEmpty());
}

TEST(Json, DataIsWrittenForPeople) {
    PackReward pack;
    pack.rewards = {std::make_shared<CoinReward>()};
    EXPECT_EQ(WriteJson(Types(), pack, JsonForm::Data), R"({
  "_rewards": [
    {
      "$type": "Models.Rewards.CoinReward",
      "_amount": 5,
      "_mode": "Single"
    }
  ],
  "_size": 1
})");
}

TEST(Json, AMistakeNamesItsPlaceAndTheRestIsRead) {
    Everything value;
    JsonMistakes mistakes;
    constexpr std::string_view text = R"json({
  "LIST": [
    {"name": 7, "price": "dear", "unknown": {}, "next": 5},
    {"place": [1], "price": 1e60,
     "reward": {"$type": "Models.Nothing", "_amount": 3}},
    {"reward": {"$type": "PackReward", "_size": 300, "_rewards": {}}},
    {"reward": {"$type": "CoinReward, Old.Module", "_amount": "1!", "_mode": "max"}, "place": [1, "x"],
     "name": "last", "price": "5", "next": {"reward": {"$type": "CoinReward", "_amount": "1000"}}}],
  "cell": [1.5, 2], "maybe": "x", "big": 1.5, "color": "red"})json";
    EXPECT_TRUE(ReadJson("shop.json", text, Types(), value, mistakes, JsonForm::Data));
    EXPECT_THAT(mistakes,
                testing::UnorderedElementsAre(
                    "shop.json:3: list[0].name: expected a text, found a number",
                    "shop.json:3: list[0].price: expected a number, found a text",
                    "shop.json:3: list[0].next: expected a record, found a number",
                    "shop.json:3: list[0].unknown: nobody reads this",
                    "shop.json:4: list[1].place: expected 2 numbers, found 1",
                    "shop.json:4: list[1].price: the number 1e60 is too large",
                    "shop.json:5: list[1].reward: unknown class \"Models.Nothing\"",
                    "shop.json:6: list[2].reward._size: expected a whole number from 0 to 255, found 300",
                    "shop.json:6: list[2].reward._rewards: expected a list, found a record",
                    "shop.json:7: list[3].reward._amount: expected a number, found a text",
                    "shop.json:7: list[3].place[1]: expected a number, found a text",
                    "shop.json:9: cell[0]: expected a whole number from -2147483648 to 2147483647, found 1.5",
                    "shop.json:9: maybe: expected a number, found a text",
                    "shop.json:9: big: expected a whole number, found 1.5",
                    "shop.json:9: color: \"red\" is not a colour"));
    ASSERT_EQ(value.list.size(), 4u);
    EXPECT_EQ(value.list[0].name, "none");
    EXPECT_FALSE(value.list[0].next);
    EXPECT_FALSE(value.list[1].reward);
    EXPECT_EQ(value.list[3].place, Vec2());
    EXPECT_EQ(value.list[3].price, 5) << "a number may be written as a text";
    EXPECT_EQ(WriteJson(Types(), value.list[3].next->reward),
              R"({"$type":"Models.Rewards.CoinReward","_amount":1000,"_mode":0})");
    EXPECT_FALSE(value.maybe);
    EXPECT_EQ(WriteJson(Types(), value.list[3].reward),
              R"({"$type":"Models.Rewards.CoinReward","_amount":5,"_mode":1})");
}

TEST(Json, ReadingReplacesOldValuesInsteadOfMerging) {
    Goods goods{.name = "old", .price = 7};
    goods.next = std::make_shared<Goods>(goods);
    const std::shared_ptr<Goods> shared = goods.next;
    Everything value;
    value.list = {goods, goods};
    value.map = {{"old", 1}};
    JsonMistakes mistakes;
    EXPECT_TRUE(ReadJson("x", R"({"list": [{"next": {"name": "new"}}], "map": {"new": 2}})", Types(), value,
                         mistakes));
    EXPECT_EQ(WriteJson(Types(), value.list, JsonForm::Save),
              R"([{"name":"none","place":[0.0,0.0],"price":1.0,)"
              R"("next":{"name":"new","place":[0.0,0.0],"price":1.0}}])");
    EXPECT_THAT(value.map, testing::ElementsAre(testing::Pair("new", 2)));
    EXPECT_EQ(shared->name, "old");
}

TEST(Json, ARowOfASheetIsARecord) {
    const std::string columns[] = {"list", "price", "reward", "name", "place"};
    const std::string cells[] = {"CoinReward(12, max)|PackReward()|CoinReward(, Max)", "0.5",
                                 "CoinReward(1, Max, 3)", "", "1|2"};
    struct Row : Goods {
        void Visit(Fields& f) {
            Goods::Visit(f);
            f("list", list);
        }
        std::vector<std::shared_ptr<IReward>> list;
    };
    Row row;
    JsonMistakes mistakes;
    ReadRow({"goods.csv", 3, columns, cells}, Types(), row, mistakes);
    EXPECT_EQ(WriteJson(Types(), row, JsonForm::Save),
              R"({"name":"none","place":[1.0,2.0],"price":0.5,"list":[)"
              R"({"t":"Rewards.CoinReward","v":{"_amount":"DA==","_mode":1}},)"
              R"({"t":"Rewards.PackReward","v":{"_rewards":[],"_size":1}},)"
              R"({"t":"Rewards.CoinReward","v":{"_amount":"BQ==","_mode":1}}]})");
    EXPECT_THAT(mistakes,
                testing::ElementsAre("goods.csv:3: reward: CoinReward takes no more than 2 values"));
}

TEST(Json, AnUnknownTagReadsAsNullWithOneMistake) {
    PackReward pack;
    JsonMistakes mistakes;
    constexpr std::string_view text =
        R"({"_rewards":[{"t":"Rewards.PackReward","v":{"_size":2}},{"t":"Rewards.Lost","v":{"_size":[3]}},)"
        R"({"t":"Models.Rewards.PackReward","v":{"_size":4}}]})";
    EXPECT_TRUE(ReadJson("save", text, Types(), pack, mistakes));
    EXPECT_EQ(WriteJson(Types(), pack, JsonForm::Save),
              R"({"_rewards":[{"t":"Rewards.PackReward","v":{"_rewards":[],"_size":2}},null,)"
              R"({"t":"Rewards.PackReward","v":{"_rewards":[],"_size":4}}],"_size":1})");
    EXPECT_THAT(mistakes, testing::ElementsAre("save:1: _rewards[1]: unknown class \"Rewards.Lost\""));
}

TEST(Json, MembersOfAnEnumerationHaveNames) {
    EXPECT_EQ(NameOf(Mode::Max), "Max");
    EXPECT_EQ(NameOf(Mode(7)), "");
    EXPECT_EQ(ToEnum<Mode>("max"), Mode::Max);
    EXPECT_EQ(ToEnum<Mode>("1"), Mode::Max);
    EXPECT_EQ(ToEnum<Mode>("7"), std::nullopt);
}

TEST(Json, ASaveHoldsTheBytesOfBigNumbers) {
    const std::pair<int, std::string> cases[] = {
        {0, "\"AA==\""}, {-1, "\"/w==\""}, {255, "\"/wA=\""}, {1000000, "\"QEIP\""}};
    for (const auto& [number, text] : cases) {
        EXPECT_EQ(WriteJson(Types(), BigInt(number), JsonForm::Save), text);
        BigInt read = 7;
        JsonMistakes mistakes;
        EXPECT_TRUE(ReadJson("save", text, Types(), read, mistakes, JsonForm::Save));
        EXPECT_EQ(read, number);
    }
}

TEST(Json, WritingFailsForAClassThatCouldNotBeReadAgain) {
    class Unlisted final : public IReward {};
    PackReward pack;
    pack.rewards = {std::make_shared<Unlisted>()};
    EXPECT_THROW(WriteJson(Types(), pack, JsonForm::Save), Fault);

    pack.rewards = {std::make_shared<CoinReward>()};
    const Type twin = Class<PackReward>("Old.Rewards.CoinReward").Is<IReward>();
    EXPECT_THROW(WriteJson(TypeList().Add(twin).Add(Types()), pack, JsonForm::Save), Fault);

    LogCapture log;
    const Goods broken{.place = {1, INFINITY}, .price = NAN};
    EXPECT_EQ(WriteJson(Types(), broken, JsonForm::Save),
              R"({"name":"none","place":[1.0,3.4028235e+38],"price":0.0})");
    EXPECT_THAT(log.Take(), testing::ElementsAre("Error: Written as 0, because it is no number: price"));
}

TEST(Json, BrokenJsonIsReportedAndChangesNothing) {
    const std::pair<std::string, const char*> cases[] = {
        {"{\"on\": true,\n \"big\" 3}", "x:2: expected ':' after \"big\""},
        {"{\"on\": true, \"list\": [{}, {\"price\":\n tru}]}", "x:2: list[1].price: \"tru\" is no value"},
        {"{\"price\": 01}", "x:1: price: \"01\" is no value"},
        {std::string(1000, '7') + "x", "x:1: \"7777777777777777777777777777777777777777...\" is no value"},
        {"", "x:1: expected a value"},
        {"[1, 2", "x:1: expected ',' or ']'"},
        {"{\"a\": \"b\n\"}", "x:1: a: a text without an end"},
        {"\"\\u12\"", "x:1: \\u needs four digits"},
        {"{\"a\": \"b\x01\"}", "x:1: a: a text with a byte that belongs to no letter"},
        {"\"\xC3(\"", "x:1: a text with a byte that belongs to no letter"},
        {"\"\xED\xA0\x80\"", "x:1: a text with a byte that belongs to no letter"},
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

TEST(Json, EveryTextCanBeReadAgain) {
    const std::string text = "\"\\ \t\n é 😀";
    std::string read;
    JsonMistakes mistakes;
    EXPECT_TRUE(ReadJson("x", WriteJson({}, text + "\xC3\xF0\x9F"), {}, read, mistakes));
    EXPECT_EQ(read, text + "\uFFFD\uFFFD\uFFFD");
}

TEST(Json, AJsonNodeFieldTakesAnyValue) {
    const std::string text = R"({"a":[1.50,null,{"b":"\"\n","a":true}],"c":"1"})";
    std::map<std::string, JsonNode> fields;
    JsonMistakes mistakes;
    EXPECT_TRUE(ReadJson("x", text, Types(), fields, mistakes));
    EXPECT_EQ(WriteJson(Types(), fields), text);
}

TEST(Json, LettersBeyondSixteenBitsComeInTwoHalves) {
    std::string text;
    JsonMistakes mistakes;
    EXPECT_TRUE(ReadJson("x", R"("\u00e9 \ud83d\ude00 \ud83d\u0041 \ude00")", Types(), text, mistakes));
    EXPECT_EQ(text, "é 😀 \uFFFDA \uFFFD");
}

}  // namespace
