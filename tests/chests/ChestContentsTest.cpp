#include "../economy/Level.h"
#include "chests/ChestContents.h"
#include "chests/ChestForecast.h"
#include "definitions/Rewards.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Log.h"
#include "world/Collections.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Player.h"

#include <gmock/gmock.h>
#include <map>
#include <set>

using namespace definitions;
using foundation::Range;

namespace {

struct FixedRandom final : IRandom {
    double Next() override { return next; }
    double next = 0;
};

class ChestContents : public testing::Test {
protected:
    ChestContents() {
        level.game.Replace<world::LevelId>(1);
        level.Start();
    }

    chests::ChestConditionalCtx Ctx(Entity owner = {}) {
        return {level.game, level.Get<shell::DefinitionsHolder>(), random, owner,
                &level.Get<economy::ICampaign>()};
    }

    static ManagersCardChestConditional Cards(double count, int managers) {
        ManagersCardChestConditional rule(RandomGeneratorMode::MinMax, count, count);
        rule.countDifferentManagers = Range(managers);
        rule.useManagersFromLevel = ManagersCardChestConditional::fromCurrentLevel;
        return rule;
    }
    std::vector<int> Counts(const ManagersCardChestConditional& rule) {
        std::vector<int> counts;
        for (const Reward& reward : chests::GetRewards(rule, Ctx())) {
            counts.push_back(dynamic_cast<const ManagersCardReward&>(*reward).countCards);
        }
        return counts;
    }

    // How many cards of managers fall out, by their kind.
    std::map<ManagerCardType, int> CardsOf(const ChestReward& chest) {
        std::map<ManagerCardType, int> kinds;
        for (const Reward& reward : chests::GetRewards(chest, Ctx())) {
            if (const auto* cards = dynamic_cast<const ManagersCardReward*>(reward.get())) {
                const auto& definitions = level.Get<shell::DefinitionsHolder>();
                kinds[definitions.Find(&ManagerModel::id, cards->managerId)->cardType] += cards->countCards;
            }
        }
        return kinds;
    }
    std::vector<Entity> ManagersOf(ManagerCardType kind) {
        const auto* town = level.Get<shell::DefinitionsHolder>().Find(&LevelModel::id, 1);
        std::vector<Entity> managers;
        for (const std::string& id : town->GetManagers(kind)) {
            managers.push_back(GetManagerEntity(level.game, id));
        }
        return managers;
    }
    static void SetLevel(Entity manager, int to) {
        world::Manager raised = manager.Get<world::Manager>();
        raised.level = to;
        manager.Replace<world::Manager>(std::move(raised));
    }
    static int TopOf(Entity manager) {
        return static_cast<int>(manager.Get<world::ManagerDefinition>().model->levels.size()) - 1;
    }
    static void BringToTheTop(Entity manager) { SetLevel(manager, TopOf(manager)); }
    static void LeaveMissing(Entity manager, int cards) {  // for the last level
        SetLevel(manager, TopOf(manager) - 1);
        manager.Replace<world::CountCards>(0);
        manager.Replace<world::CountCards>(economy::CardsToTheTop(manager) - cards);
    }

    economy::Level level;
    Random random{7};
};

TEST_F(ChestContents, HaveWholePiecesOfMoney) {
    FixedRandom chance;
    chance.next = .57;
    const PieChestConditional rule(RandomGeneratorMode::MinMax, 5, 15);
    const RewardList drawn =
        chests::GetRewards(rule, {level.game, level.Get<shell::DefinitionsHolder>(), chance});
    EXPECT_EQ(dynamic_cast<const PieCurrencyReward&>(*drawn.at(0)).Amount(), 11);
}

TEST(ChestRules, DrawAndAnnounceAmounts) {
    using enum RandomGeneratorMode;
    FixedRandom random;
    const auto draw = [&random](PieChestConditional rule, double chance) {
        random.next = chance;
        return rule.GetRandomAmount(random);
    };
    EXPECT_EQ(draw({MinMax, 3, 3}, .7), 3);
    EXPECT_EQ(draw({MinMax, 2, 4}, .75), 3.5);
    EXPECT_EQ(draw({MinAndProbability, 2, 1}, .999), 3);
    EXPECT_EQ(draw({MinAndProbability, 2, 0}, 0), 2);
    EXPECT_THROW(draw({{}, 1, 1}, 0), std::out_of_range);

    double min = 0;
    double max = 0;
    bool hasRandom = false;
    for (const PieChestConditional& rule :
         {PieChestConditional(MinAndProbability, 1, .5), PieChestConditional(MinAndProbability, 2, 0)}) {
        rule.CollectMinSum(min, hasRandom);
        rule.CollectMax(max);
    }
    EXPECT_EQ(min, 3);
    EXPECT_EQ(max, 5);
    EXPECT_TRUE(hasRandom);

    EXPECT_EQ(ChestConditional::DetectGeneratorType(5, 5), MinMax);
    EXPECT_EQ(ChestConditional::DetectGeneratorType(2, .3), MinAndProbability);
    EXPECT_EQ(ChestConditional::DetectGeneratorType(2, 1), MinMax);
}

TEST_F(ChestContents, DealCardsEvenly) {
    EXPECT_EQ(Counts(Cards(7, 3)), (std::vector{2, 2, 3}));
    EXPECT_EQ(Counts(Cards(1, 3)), (std::vector{1, 1, 1}));
    EXPECT_EQ(Counts(Cards(.9, 3)), std::vector<int>());

    const auto* town = level.Get<shell::DefinitionsHolder>().Find(&LevelModel::id, 1);
    ManagersCardChestConditional rule = Cards(7, 3);
    const std::vector<std::string> managers = town->GetManagers(ManagerCardType::Manager);
    rule.forceDropManagers = {managers[0], managers[1], town->GetManagers(ManagerCardType::Animal)[0]};
    EXPECT_EQ(Counts(rule), (std::vector{2, 2}));

    rule.useManagersFromLevel = 77;
    LogCapture log;
    EXPECT_EQ(Counts(rule), std::vector<int>());
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
}

// Some towns have fewer managers than the data wants, and then fewer cards are dealt than it names.
TEST_F(ChestContents, MatchTheForecast) {
    const auto& definitions = level.Get<shell::DefinitionsHolder>();
    const chests::ChestForecast forecast(level.game, definitions, level.Get<economy::ICampaign>());
    for (const auto& [id, town] : {std::pair("chest_6", 1), {"chest_6", 6}, {"event_2", 1}}) {
        const ChestReward& chest = *definitions.Find(&ChestModel::id, id)->reward;
        std::map<ManagerCardType, std::set<int>> dealt;
        level.game.Replace<world::LevelId>(town);
        for (int i = 0; i < 200; ++i) {
            for (const auto& [kind, cards] : CardsOf(chest)) {
                dealt[kind].insert(cards);
            }
        }
        level.game.Replace<world::LevelId>(2);
        for (const auto& [kind, told] : forecast.ManagersIn(chest, town)) {
            EXPECT_EQ(told.min, *dealt[kind].begin()) << id << " in level " << town;
            EXPECT_EQ(told.max, *dealt[kind].rbegin()) << id << " in level " << town;
        }
    }
}

TEST_F(ChestContents, GoToManagersWhoCanUseThem) {
    using enum ManagerCardType;
    ChestReward chest;
    for (const auto& [kind, cards] : {std::pair(Manager, 12), {Animal, 4}, {Device, 2}}) {
        auto rule = std::make_shared<ManagersCardChestConditional>(Cards(cards, 2));
        rule->cardType = kind;
        chest.conditionals.push_back(rule);
    }
    const chests::ChestForecast forecast(level.game, level.Get<shell::DefinitionsHolder>(),
                                         level.Get<economy::ICampaign>());
    using Kinds = std::map<ManagerCardType, int>;
    const auto expect = [&](const Kinds& cards) {
        EXPECT_EQ(CardsOf(chest), cards);
        for (const auto& [kind, told] : forecast.ManagersIn(chest)) {
            EXPECT_EQ(told.min, cards.contains(kind) ? cards.at(kind) : 0);
        }
    };

    std::vector<Entity> people = ManagersOf(Manager);
    const Entity last = people.back();
    people.pop_back();
    std::ranges::for_each(people, BringToTheTop);
    expect({{Manager, 12}, {Animal, 4}, {Device, 2}});
    EXPECT_EQ(Counts(Cards(12, 2)), std::vector{12}) << "all for the only one who can rise";

    LeaveMissing(last, 3);
    expect({{Manager, 3}, {Animal, 8}, {Device, 7}});
    LeaveMissing(last, 0);
    expect({{Animal, 10}, {Device, 8}});
    EXPECT_EQ(Counts(Cards(12, 2)), (std::vector{3, 3, 3, 3})) << "also where the chest has only people";
    std::ranges::for_each(ManagersOf(Animal), BringToTheTop);
    LeaveMissing(ManagersOf(Animal)[0], 3);
    expect({{Animal, 3}, {Device, 15}});
    LeaveMissing(ManagersOf(Animal)[0], 0);
    expect({{Device, 18}});
    ManagersCardChestConditional forced = Cards(3, 1);
    forced.forceDropManagers = {last.Get<world::Manager>().id};
    EXPECT_EQ(Counts(forced), std::vector{3});
    std::ranges::for_each(ManagersOf(Device), BringToTheTop);
    expect({{Manager, 12}, {Animal, 4}, {Device, 2}});
}

TEST_F(ChestContents, HoldOnlyManagersOfTheTown) {
    ManagersCardChestConditional rule = Cards(1000, 1000);
    const auto& definitions = level.Get<shell::DefinitionsHolder>();
    const auto count = [&] { return chests::GetRewards(rule, Ctx()).size(); };
    const std::size_t ofCity =
        definitions.Find(&LevelModel::id, 1)->GetManagers(ManagerCardType::Manager).size();
    EXPECT_EQ(count(), ofCity);

    level.game.Replace<world::LevelId>(201);  // where an event has just ended
    level.game.Set<world::UseEventPieCurrency>(true);
    EXPECT_EQ(count(), ofCity);

    rule.useManagersFromLevel = -1;
    const auto everywhere =
        std::ranges::count_if(definitions.All<ManagerModel>(), [](const ManagerModel& manager) {
            return manager.cardType == ManagerCardType::Manager &&
                   manager.contentFilterTypes == std::vector{ContentFilterType::Default};
        });
    EXPECT_EQ(count(), everywhere);
}

TEST_F(ChestContents, HoldItemsOfTheCollectionThatGivesThem) {
    const Entity owner = *level.game.Select<world::Collection>().begin();
    const CollectionModel& model = *owner.Get<world::CollectionDefinition>().model;
    CollectionItemChestConditional items(RandomGeneratorMode::MinMax, 4, 4);
    items.differentTypeCount = Range(100);
    items.collectionType = model.type;
    const std::size_t all = chests::GetRewards(items, Ctx(owner)).size();
    items.restrictToOwnedCollectionBuilding = true;
    EXPECT_EQ(chests::GetRewards(items, Ctx(owner)).size(), model.items.size());
    EXPECT_EQ(chests::GetRewards(items, Ctx()).size(), all);

    ActivatorItemChestConditional activators(RandomGeneratorMode::MinMax, 2, 2);
    activators.differentTypeCount = Range(1);
    activators.resourceTypes = {model.resourceType};
    const RewardList drawn = chests::GetRewards(activators, Ctx());
    ASSERT_EQ(drawn.size(), 1u);
    EXPECT_EQ(dynamic_cast<const CollectionItemReward&>(*drawn[0]).itemId, model.activator->itemId);
    activators.onlyUnlockedCollections = true;
    EXPECT_TRUE(chests::GetRewards(activators, Ctx()).empty());
}

TEST_F(ChestContents, LeaveOutARuleThatFails) {
    ChestReward chest;
    chest.conditionals = {std::make_shared<PieChestConditional>(),  // has no mode
                          std::make_shared<HardChestConditional>(RandomGeneratorMode::MinMax, 1, 1)};
    chest.additionalRewards = {std::make_shared<SoftCurrencyReward>(5)};
    LogCapture log;
    const RewardList contents = chests::GetRewards(chest, Ctx());
    ASSERT_EQ(contents.size(), 2u);
    EXPECT_EQ(contents[0]->ToString(), "HardCurrencyReward 1");
    EXPECT_EQ(contents[1], chest.additionalRewards[0]);
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
}

}  // namespace
