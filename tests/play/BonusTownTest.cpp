#include "Player.h"
#include "Town.h"
#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Loop.h"
#include "persistence/SerializationService.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelCompleteGameState.h"
#include "towns/BonusLevelsController.h"
#include "towns/BonusLevelsViewsProvider.h"
#include "towns/DetailedBonusLevelsGameState.h"
#include "towns/IBonusLevels.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

constexpr int honeyHarvest = 101;
constexpr int candyCarnival = 102;

class SideTownPlayer : public play::Player {
public:
    using play::Player::Player;

    Entity Attempt(int level) {
        return world::FindBy(_run.Game().Select<world::BonusLvlAttempt>(), &world::BonusLvlAttempt::levelId,
                             level);
    }
    // Travels there from the third city, and collects the first quests.
    bool ComeToHoneyHarvest() {
        for (const int town : {3, honeyHarvest}) {
            if (!_run.ToFarm()) {
                return false;
            }
            _run.LeaveFor(town);
        }
        const bool isThere = _run.ToFarm();
        ReadNews();
        play::SetCollected(_run, {1, 2, 3});
        return isThere;
    }
    void Finish(int level) {
        _run.Get<states::GameStateMachine>().Enter<towns::BonusLevelCompleteGameState>(level);
        _run.Play(1);
    }

    // The cards from top to bottom: their names, buttons and requirements.
    std::string ReadCards() {
        std::string cards;
        for (const auto& card : _run.engine.loop.Require("BonusLevels/bonusCardsContainer").Children()) {
            cards += card->RequireObject("name").Find<Label>() ? TextOf(*card, "name") : "";
            for (const char* part : {"startText", "detailsButton", "required"}) {
                if (card->RequireObject(part).ActiveInHierarchy()) {
                    cards += "|" + TextOf(*card, part);
                }
            }
            cards += "\n";
        }
        return cards;
    }

    std::string ReadRewards() {  // in the window at the end of a town
        std::string rewards;
        for (const auto& reward :
             _run.engine.loop.Require("BonusLevelComplete/rewardsContainer").Children()) {
            rewards += TextOf(*reward, "chestName") + "|";
        }
        return rewards;
    }

    double won = 0;  // gems

private:
    static std::string TextOf(const Object& card, const char* part) {
        const Label* label = card.RequireObject(part).FindInChildren<Label>();
        return label ? label->Text() : "";
    }
};

TEST(BonusTowns, OpenInTheThirdCity) {
    play::Town town(3);
    SideTownPlayer player(town);
    player.ReadNews();
    EXPECT_EQ(player.news, "Collections are open;Bonus towns are open;");
    player.Tap("bonusLevelsBtn");
    EXPECT_EQ(player.ReadCards(), "Honey Harvest|Start\nCandy Carnival|Opens in town 5\n");
    player.Tap("BonusLevels/close");

    town.LeaveFor(5);
    ASSERT_TRUE(town.ToFarm());
    player.news = "";
    player.ReadNews();
    EXPECT_EQ(player.news, "");
    player.Tap("bonusLevelsBtn");
    EXPECT_EQ(player.ReadCards(), "Honey Harvest|Start\nCandy Carnival|Start\n");
}

TEST(BonusTowns, ShowWhatTheyBringForSure) {
    using namespace definitions;
    play::Town town;
    const auto chest = [](const char* term) {
        return std::make_shared<ChestReward>(term, "chest_1",
                                             std::vector<std::shared_ptr<const ChestConditional>>());
    };
    LevelModel level;
    level.id = honeyHarvest;
    level.defaultLevelRewards = {std::make_shared<PieCurrencyReward>(30),
                                 chest("a"),
                                 std::make_shared<HardCurrencyReward>(30),
                                 chest("b"),
                                 std::make_shared<ManagersCardReward>(2, "Milk_Animal"),
                                 std::make_shared<SoftCurrencyReward>(1500),
                                 std::make_shared<ManagersCardReward>(3, "Milk_Animal"),
                                 std::make_shared<PieCurrencyReward>(10)};
    auto cards = std::make_shared<ManagersCardChestConditional>(RandomGeneratorMode::MinMax, 13, 15);
    cards->useManagersFromLevel = ManagersCardChestConditional::fromCurrentLevel;
    const std::vector<std::shared_ptr<const ChestConditional>> rules = {
        std::make_shared<PieChestConditional>(RandomGeneratorMode::MinMax, 5, 9), cards};
    const std::vector<std::shared_ptr<const ChestConditional>> collectionCards = {
        std::make_shared<CollectionItemChestConditional>(RandomGeneratorMode::MinMax, 4, 4)};
    level.globalQuests.resize(3);
    level.globalQuests[0].reward = std::make_shared<ChestReward>("c", "chest_1", rules);
    level.globalQuests[1].reward = std::make_shared<HardCurrencyReward>(10);
    level.globalQuests[2].reward = std::make_shared<ChestReward>("d", "chest_1", collectionCards);
    std::string rows;
    for (const auto& row : town.Get<towns::BonusLevelsViewsProvider>().GetRewardViews(level)) {
        rows += row.picture + row.titleTerm + " " + row.count + (row.action ? "i" : "") + "|";
    }
    EXPECT_EQ(
        rows,
        "chest-1a i|chest-1b i|chest-1d i|heap-gem-1 40|heap-pie-1 45+|heap-coin-1 1500|icon-managers x13+|"
        "animal-cow x5|");
}

TEST(BonusTowns, AreVisitedOneAtATime) {
    play::Town town(5);
    SideTownPlayer player(town);
    player.ReadNews();
    player.Tap("bonusLevelsBtn");
    player.Tap("BonusLevelCard/startButton");
    EXPECT_EQ(player.Read("DetailedBonusLevels/buttonText"), "Start");
    town.engine.loop.Tap("DetailedBonusLevels/button");
    town.engine.loop.Tap("DetailedBonusLevels/button");
    ASSERT_TRUE(player.Arrive(honeyHarvest));
    player.ReadNews();
    player.Tap("bonusLevelsBtn");
    player.Tap("BonusLevelCard/startButton");
    player.Tap("DetailedBonusLevels/button");
    EXPECT_EQ(player.Screen(), "CoreGameState");
    player.Tap("campaignLevelBtn");
    ASSERT_TRUE(player.Arrive(5));
    player.ReadNews();

    player.Tap("bonusLevelsBtn");
    EXPECT_EQ(player.ReadCards(), "Honey Harvest|Continue\nCandy Carnival|Details\n");
    town.Get<states::GameStateMachine>().Enter<towns::DetailedBonusLevelsGameState>(candyCarnival);
    town.Play(1);
    EXPECT_TRUE(player.Sees("DetailedBonusLevels/activeLevelWarning"));
    EXPECT_FALSE(town.engine.loop.Require("DetailedBonusLevels/button").Require<Button>().IsInteractable());
    player.Tap("DetailedBonusLevels/close");
    player.Tap("BonusLevelCard/startButton");
    EXPECT_EQ(player.Read("DetailedBonusLevels/buttonText"), "Continue");
    player.Tap("DetailedBonusLevels/button");
    EXPECT_TRUE(player.Arrive(honeyHarvest));
}

TEST(BonusTowns, PayMoreTheFirstTime) {
    play::Town town(3);
    SideTownPlayer player(town);
    const auto finish = [&](const char* rewards) {
        town.LeaveFor(honeyHarvest);
        ASSERT_TRUE(town.ToFarm());
        player.ReadNews();
        const double gems = player.Gems();
        player.Finish(honeyHarvest);
        EXPECT_EQ(player.ReadRewards(), rewards);
        town.engine.loop.Tap("BonusLevelComplete/claimButton");
        town.engine.loop.Tap("BonusLevelComplete/claimButton");
        ASSERT_TRUE(player.Arrive(3));
        player.won = player.Gems() - gems;
    };
    finish("Collector's Chest|30|60|");
    EXPECT_EQ(player.won, 30);
    EXPECT_TRUE(player.Attempt(honeyHarvest).Has<world::Complete>());
    EXPECT_EQ(town.Get<persistence::SerializationService>().ActiveLocationIds(),
              std::vector<std::string>{"3"});

    town.Minimise(20 * 3600);
    town.Play(2);
    player.ReadNews();
    town.Game().Replace<world::HardCurrency>(45.);
    player.Tap("bonusLevelsBtn");
    EXPECT_EQ(player.Read("BonusLevelCard/resetTime").substr(0, 13), "Free again in");
    player.Tap("BonusLevelCard/detailsButton");
    EXPECT_EQ(player.Read("DetailedBonusLevels/resetText"), "Play now <sprite name=hard> 40");
    EXPECT_FALSE(player.Sees("DetailedBonusLevels/button"));
    player.Tap("DetailedBonusLevels/resetButton", .1);
    EXPECT_EQ(player.Gems(), 5);
    player.Tap("DetailedBonusLevels/button");  // the second half of a double click
    EXPECT_EQ(player.Screen(), "DetailedBonusLevelsGameState");
    player.Tap("DetailedBonusLevels/close");
    EXPECT_EQ(player.ReadCards(), "Honey Harvest|Start\nCandy Carnival|Opens in town 5\n");
    finish("Collector's Chest|");
    EXPECT_EQ(player.won, 0);
}

TEST(BonusTowns, PromiseOnlyRewardsThatAreStillToCome) {
    play::Machine machine;
    play::Session run(machine);
    SideTownPlayer player(run);
    ASSERT_TRUE(player.ComeToHoneyHarvest());
    const auto gems = [&run] {
        const auto& level = run.Get<towns::BonusLevelsController>().GetLevel(honeyHarvest);
        const auto rewards = run.Get<towns::BonusLevelsViewsProvider>().GetRewardViews(level);
        const auto row = std::ranges::find(rewards, "heap-gem-1", &towns::RewardItemViewModel::picture);
        return row == rewards.end() ? "none" : row->count;
    };
    const auto thanks = [&] {
        player.Finish(honeyHarvest);
        const std::string title = player.Read("BonusLevelComplete/titleText");
        player.Tap("BonusLevelComplete/close");
        return title;
    };
    EXPECT_EQ(gems(), "40");
    play::SetCollected(run, {1, 2, 3, 4, 5, 6, 7});
    EXPECT_EQ(gems(), "30");
    EXPECT_EQ(thanks(), "Congratulations!");
    play::SetCollected(run, {1, 2, 3, 4, 5, 6, 7, 8});
    EXPECT_EQ(thanks(), "All done!");
    player.Tap("campaignLevelBtn");
    ASSERT_TRUE(player.Arrive(3));
    EXPECT_EQ(gems(), "30") << "also when seen from the third city";
}

// While the chest is open, the finished town isn't in the save any more.
TEST(BonusTowns, PayQuestsThatAreFinishedWhileTheirChestIsOpen) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        SideTownPlayer player(run);
        ASSERT_TRUE(player.ComeToHoneyHarvest());
        before = player.Gems();
        player.Finish(honeyHarvest);
        player.Tap("BonusLevelComplete/claimButton", 3);
        ASSERT_EQ(player.Screen(), "ChestRewardsGameState");
        EXPECT_EQ(player.Gems(), before + 30);
        Entity cows = world::GetBuildingEntity(run.Game(), 2);
        cows.Replace<world::BuildingConfig>(40);
        cows.Set<world::Closed>(false);
        run.Play(.3);
        machine.remembers = true;
        EXPECT_TRUE(player.Arrive(3));
        EXPECT_EQ(player.Gems(), before + 30 + 10);
        ASSERT_FALSE(machine.past.empty());
    }
    play::Machine killed(machine.past.front());
    play::Session run(killed);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(SideTownPlayer(run).Gems(), before + 30 + 10);
}

// The game is killed before the payment, while its chest is open, and between the two towns.
TEST(BonusTowns, PayOnceWheneverTheGameIsKilled) {
    play::Machine machine;
    std::string after;
    {
        play::Session run(machine);
        SideTownPlayer player(run);
        ASSERT_TRUE(player.ComeToHoneyHarvest());
        Entity cows = world::GetBuildingEntity(run.Game(), 2);
        cows.Replace<world::BuildingConfig>(40);
        cows.Set<world::Closed>(false);
        run.Minimise(1);
        const double gems = player.Gems();
        player.Finish(honeyHarvest);
        machine.remembers = true;
        player.Tap("BonusLevelComplete/claimButton", 3);
        ASSERT_EQ(player.Screen(), "ChestRewardsGameState");
        run.Minimise(1);
        ASSERT_TRUE(player.Arrive(3));
        after = player.Belongings();
        EXPECT_EQ(player.Gems(), gems + 30 + 10) << "also for the unclaimed quest";
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past* past : machine.PastProfiles()) {
        play::Machine later(*past);
        play::Session run(later);
        SideTownPlayer player(run);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_EQ(player.Town(), 3);
        if (player.Attempt(honeyHarvest).Has<world::Complete>()) {
            EXPECT_EQ(player.Belongings(), after);
            EXPECT_EQ(run.Get<persistence::SerializationService>().ActiveLocationIds(),
                      std::vector<std::string>{"3"});
        } else {
            EXPECT_EQ(run.Get<towns::IBonusLevels>().ActiveLevelId(), honeyHarvest);
        }
    }
}

}  // namespace
