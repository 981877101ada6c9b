#include "definitions/Boosters.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "definitions/Types.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/device/TempFolder.h"
#include "shell/DefinitionIdResolver.h"
#include "shell/DefinitionTable.h"
#include "shell/DefinitionsHolder.h"

#include <gmock/gmock.h>

using namespace shell;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct IToy {
    virtual ~IToy() = default;
};
struct Ball final : IToy {};

struct Shelf {
    void Visit(Fields& f) { f("id", id)("toy", toy); }

    std::string id;
    std::shared_ptr<const IToy> toy;
};

}  // namespace

template<>
Type Describe<Ball>() {
    return Class<Ball>("Toys.Ball").Is<IToy>();
}

namespace {

struct ToyShop {
    void Visit(Fields& f) { f("name", name)("shelf", shelf)("prices", prices); }

    std::string name;
    Shelf shelf;
    std::map<std::string, int> prices;
};

class DefinitionsTest : public testing::Test {
protected:
    static constexpr DefinitionTable tables[] = {One<ToyShop>("Shop"), Series<Shelf>("Shelf_")};

    DefinitionsTest() {
        files.folder.Write("Shop.json", R"({"name": "Toys", "shelf": {"toy": {"$type": "Ball"}}})");
        files.folder.Write("Shelf_02.json", R"({"id": "Upper"})");
        files.folder.Write("Shelf_01.json", R"({"id": "lower"})");
    }

    const TempFolder files;
    const TypeList types = TypeList().Add<Ball>();
    DefinitionsHolder definitions{tables, types};
    LogCapture log;
};

TEST_F(DefinitionsTest, AreFoundByTheirClass) {
    EXPECT_THROW(definitions.Get<ToyShop>(), Fault);
    definitions.Load(files.folder);
    EXPECT_EQ(definitions.Get<ToyShop>().name, "Toys");
    EXPECT_EQ(definitions.All<Shelf>().front().id, "lower");
    EXPECT_EQ(definitions.Find(&Shelf::id, "UPPER"), &definitions.All<Shelf>().back());
    EXPECT_EQ(definitions.Find(&Shelf::id, "attic"), nullptr);

    files.folder.Write("Shop.json", R"({"name": "New"})");
    files.folder.Remove("Shelf_01.json");
    files.folder.Remove("Shelf_02.json");
    EXPECT_THROW(definitions.Load(files.folder), std::runtime_error);
    EXPECT_EQ(definitions.Get<ToyShop>().name, "Toys");
}

TEST_F(DefinitionsTest, ListTheIdsOfAMap) {
    files.folder.Write("Shop.json", R"({"prices": {"ball": 3, "kite": 5}})");
    definitions.Load(files.folder);
    const DefinitionIdResolver ids(definitions);
    EXPECT_THAT(ids.Get("Shop.prices"), ElementsAre("ball", "kite"));
    EXPECT_THAT(ids.Get("Shop.shelf"), ElementsAre("Error, Can't convert to array list Shop.shelf"));
    for (const std::string wrong : {"Shop.shelf.toy", "Shop.shelf.prices", "Shelf_.id", "Shop.Prices"}) {
        EXPECT_THAT(ids.Get(wrong), ElementsAre("Error, Not found id " + wrong));
    }
}

TEST_F(DefinitionsTest, AreReplacedFromOutsideByGoodTextsOnly) {
    definitions.Load(files.folder);
    EXPECT_FALSE(definitions.Replace("Shop", R"({"name": "Bad", "shelf": {"toy": {"$type": "Folder"}}})"));
    EXPECT_FALSE(definitions.Replace("Shop", "<html>"));
    EXPECT_EQ(definitions.Get<ToyShop>().name, "Toys");
    EXPECT_THAT(log.Take(), ElementsAre("Error: Shop from outside:1: shelf.toy: unknown class \"Folder\"",
                                        "Error: Shop from outside:1: \"<html>\" is no value"));
    EXPECT_TRUE(definitions.Replace("Shop", R"({"name": "New"})"));
    EXPECT_EQ(definitions.Get<ToyShop>().name, "New");
}

TEST(GameTables, AreReadWithoutAMistake) {
    LogCapture log;
    DefinitionsHolder definitions(GameTables(), definitions::DataTypes());
    definitions.Load(Folder::Documents());
    EXPECT_THAT(log.Take(), IsEmpty());
    EXPECT_FALSE(definitions.Get<definitions::BoostersDef>().items.empty());
    EXPECT_EQ(definitions.All<definitions::LevelModel>().front().id, 1);
}

TEST(GameTables, FromOutsideThatGiveNothingAreRefused) {
    DefinitionsHolder definitions(GameTables(), definitions::DataTypes());
    definitions.Load(Folder::Documents());
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Items": [{"Day": 1}]})", "DailyBonuses from outside:1: Items[0].Reward: gives nothing"},
        {R"({"Items": [{"Day": 1, "Reward": {"$type": "ChestReward", "_id": "chest_x"}}]})",
         "DailyBonuses from outside: there is no chest 'chest_x'"},
        {R"({"Items": [{"Day": 1, "Reward": {"$type": "Treasure"}}]})",
         "DailyBonuses from outside:1: Items[0].Reward: unknown class \"Treasure\""},
        {R"({"Items": [{"Reward": {"$type": "HardCurrencyReward", "_amount": -5}}]})",
         "DailyBonuses from outside:1: Items[0].Reward._amount: would take from the player"},
        {R"({"Items": [{"Reward": {"$type": "ChestReward", "_conditionals": [
             {"$type": "PieChestConditional", "_mode": "MinMax", "_value1": -3, "_value2": 6}]}}]})",
         "DailyBonuses from outside:2: Items[0].Reward._conditionals[0]._value1: would take from the player"},
    };
    for (const auto& [text, mistake] : cases) {
        LogCapture log;
        EXPECT_FALSE(definitions.Replace("DailyBonuses", text));
        EXPECT_THAT(log.Take(), ElementsAre("Error: " + std::string(mistake)));
    }
    LogCapture log;
    EXPECT_FALSE(definitions.Replace("Boosters", R"({"Items": []})"));
    EXPECT_THAT(log.Take(),
                ElementsAre("Error: Boosters from outside:1: Items: lacks a tier of the income boost"));
    const char* named = R"({"Items": [{"Day": 1, "Reward": {"$type": "ChestReward", "_id": "chest_2"}}]})";
    ASSERT_TRUE(definitions.Replace("DailyBonuses", named));
    const auto& bonus = definitions.Get<definitions::DailyBonusesDef>().items.front();
    EXPECT_FALSE(dynamic_cast<const definitions::ChestReward&>(*bonus.reward).conditionals.empty());
}

}  // namespace
