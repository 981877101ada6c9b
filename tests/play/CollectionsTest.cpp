#include "Player.h"
#include "Town.h"
#include "economy/CollectionController.h"
#include "engine/stage/Button.h"
#include "engine/stage/Loop.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelsController.h"
#include "workbench/Visitor.h"
#include "world/Buildings.h"
#include "world/Collections.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

namespace {

// A player who collects cards and assembles collections of them.
class CardCollector : public play::Player {
public:
    explicit CardCollector(play::Session& run) : play::Player(run) { ReadNews(); }

    void WinBonusTown(int level) {
        _run.Get<towns::BonusLevelsController>().GetAttempt(level).Set<world::Complete>(true);
    }
    void Own(std::initializer_list<int> cards, int count = 1) {
        for (const int card : cards) {
            Card(card).Replace<world::CollectedCount>(count);
        }
    }
    void SetGems(double gems) { _run.Game().Replace<world::HardCurrency>(gems); }
    Entity Card(int id) { return Rules().GetCollectionItem(id); }
    Entity Collection(int id) { return Rules().GetViewModel(id).entity; }
    economy::CollectionController& Rules() { return _run.Get<economy::CollectionController>(); }

    bool CanTap(const std::string& button) {
        return _run.engine.loop.Require(button).Require<Button>().IsInteractable();
    }
    std::string ReadCounts(const std::string& row) {
        std::string counts;
        for (const char* slot : {"item1", "item2", "item3", "item4", "activatorSlot"}) {
            counts += Read(row + "/" + slot) + " ";
        }
        return counts + Read(row + "/lbProgress");
    }
    // The collections of the shown tab, "!" after those that can be assembled, and then the marked tabs.
    std::string ReadRows() {
        std::string seen;
        for (const auto& row : _run.engine.loop.Require("Collections/itemRoot").Children()) {
            if (row->ActiveInHierarchy()) {
                seen += row->name.substr(row->name.find('#') + 1) +
                        (CanTap(row->name + "/btCollect") ? "! " : " ");
            }
        }
        for (const char* tab : {"people", "animals", "devices", "farms"}) {
            const Object& mark = _run.engine.loop.Require(std::string("Collections/") + tab + "/badgeIcon");
            seen += mark.scale.x > 0 ? std::string(tab) + " " : "";
        }
        return seen;
    }
};

struct ThirdTown : testing::Test {
    play::Town town{3};
    CardCollector player{town};
};

TEST_F(ThirdTown, LetsSimulatedPlayersAssembleCollections) {
    player.Rules().AddItemsForCollection(1);
    const workbench::Habit habit{"collects", {}, false};
    workbench::Visitor(town, habit).Play(20);
    EXPECT_EQ(player.Collection(1).Get<world::CollectedCount>().value, 1);
}

TEST_F(ThirdTown, SellsTheMissingCardOfACollection) {
    player.WinBonusTown(101);
    player.Own({11, 12, 13, 901});
    player.SetGems(20);
    const std::string row = "Collection #1";
    player.Tap("collectionsBtn");
    player.Tap("Collections/animals");
    EXPECT_EQ(player.ReadCounts(row), "1/1 1/1 1/1 0/1 1/1 0/3");
    EXPECT_EQ(player.Read(row + "/lbEffect"), "+50%");
    EXPECT_FALSE(player.CanTap(row + "/btCollect"));

    player.Tap(row + "/item4/button");
    EXPECT_EQ(player.Read("CollectionItemShop/buttonTxt"), "Buy 1\n<sprite name=hard> 6");
    player.Tap("CollectionItemShop/buyBtn");
    player.Tap("NoticeReward/button");
    EXPECT_EQ(player.Gems(), 14);
    EXPECT_EQ(player.ReadCounts(row), "1/1 1/1 1/1 1/1 1/1 0/3");

    const Entity farm = GetBuildingEntity(town.Game(), definitions::BuildingResourceType::Milk);
    player.Tap(row + "/btCollect");
    EXPECT_EQ(player.Read("collectionAssembledNotice/firstRewardTxt"), "+50%");
    EXPECT_EQ(player.Read("collectionAssembledNotice/toTxt"), "");
    town.engine.loop.back.Raise();  // closes the news, but not the collections behind it
    town.Play(1);
    EXPECT_FALSE(player.Sees("NoticeReward"));
    EXPECT_EQ(player.ReadCounts(row), "0/1 0/1 0/1 0/1 0/1 1/3");
    EXPECT_EQ(player.Read(row + "/lbEffect"), "+50% <sprite name=arrow> +200%");
    EXPECT_EQ(farm.Get<world::BuildingCollectionIncreaseProduction>().value, 1.5f);
}

TEST_F(ThirdTown, KeepsCardsFromThoseWhoCantBuyThem) {
    player.WinBonusTown(101);
    player.SetGems(11);
    player.Tap("collectionsBtn");
    player.Tap("Collections/animals");
    player.Tap("Collection #6/item1/button");
    EXPECT_EQ(player.Read("CollectionItemShop/buttonTxt"), "Buy 2\n<sprite name=hard> 12");
    player.Tap("CollectionItemShop/buyBtn");
    EXPECT_TRUE(player.Sees("NoticeDontEnoughHard"));
    town.engine.loop.back.Raise();
    town.Play(1);
    EXPECT_FALSE(player.Sees("NoticeDontEnoughHard"));
    EXPECT_TRUE(player.Sees("CollectionItemShop"));
    EXPECT_EQ(player.Gems(), 11);
    player.Tap("CollectionItemShop/close");
    player.Own({61});
    player.Tap("Collection #6/item1/button");
    EXPECT_EQ(player.Read("CollectionItemShop/buttonTxt"), "Buy 1\n<sprite name=hard> 6");
    player.Tap("CollectionItemShop/close");

    player.Tap("Collections/farms");
    EXPECT_EQ(player.Read("Collection #9/lbLockText"), "Opens in town 4");
    EXPECT_FALSE(player.Sees("Collection #9/btCollect") || player.Sees("Collection #9/btReward"));
    player.Tap("Collection #9/item1/button");
    EXPECT_EQ(player.Read("CollectionItemShop/txtWarning"), "Complete Candy Carnival first");
    EXPECT_FALSE(player.CanTap("CollectionItemShop/buyBtn"));
}

TEST_F(ThirdTown, MarksWhatCanBeAssembled) {
    player.Tap("collectionsBtn");  // looks at the new ones, so that their marks go
    for (const char* tab : {"animals", "devices", "farms"}) {
        player.Tap(std::string("Collections/") + tab);
    }
    player.Tap("Collections/close");
    const Object& badge = town.engine.loop.Require("collectionsBadge/badgeIcon");
    EXPECT_EQ(badge.scale.x, 0);
    player.Own({11, 12, 13, 14, 51, 52, 53, 54, 901});
    town.Play(1);
    EXPECT_EQ(badge.scale.x, 1);
    player.Tap("collectionsBtn");
    EXPECT_EQ(player.ReadRows(), "3 7 11 animals devices ");
    player.Tap("Collections/devices");
    EXPECT_EQ(player.ReadRows(), "5! 8 10 14 15 animals devices ");
    player.Tap("Collections/animals");
    EXPECT_EQ(player.ReadRows(), "1! 2 6 13 animals devices ");
    player.Tap("Collection #1/btCollect");
    player.Tap("NoticeReward/button");
    EXPECT_EQ(player.ReadRows(), "1 2 6 13 ");
    player.Tap("Collections/devices");
    EXPECT_EQ(player.ReadRows(), "5 8 10 14 15 ");
}

int CardsOf(CardCollector& player) {
    int cards = 0;
    for (const int id : {11, 12, 13, 14, 901}) {
        cards += player.Card(id).Get<world::CollectedCount>().value;
    }
    return cards;
}

TEST(Collections, AreWholeOrNotAssembledWheneverTheGameIsKilled) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        CardCollector player(run);
        player.Own({11, 12, 13, 14, 901});
        run.Minimise(1);
        machine.remembers = true;
        player.Rules().CollectCollection(1);
        run.Play(1);
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        CardCollector player(run);
        const int sets = player.Collection(1).Get<world::CollectedCount>().value;
        EXPECT_EQ(CardsOf(player), sets == 0 ? 5 : 0);
        EXPECT_TRUE(sets == 1 || &past != &machine.past.back());
    }
}

TEST(Collections, GiveTheirChestOnce) {
    play::Machine machine;
    std::string given;
    const auto rewards = [](CardCollector& player) {
        return player.Collection(1).Get<world::RemainRewards>().value;
    };
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(3);
        ASSERT_TRUE(run.ToFarm());
        CardCollector player(run);
        player.Collection(1).Replace<world::CollectedProgress>(6);
        player.Tap("collectionsBtn");
        player.Tap("Collections/animals");
        EXPECT_EQ(player.Read("Collection #1/lbProgress"), "Claim reward");
        EXPECT_TRUE(player.Sees("Collection #1/fxReward"));
        run.engine.loop.Tap("Collection #1/btReward");
        run.engine.loop.Tap("Collection #1/btReward");
        EXPECT_EQ(rewards(player), 1);
        run.Play(1);
        EXPECT_THAT(run.Get<states::GameStateMachine>().ToString(),
                    testing::EndsWith("=ChestRewardsGameState]"));
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    CardCollector player(run);
    EXPECT_EQ(rewards(player), 1);
}

}  // namespace
