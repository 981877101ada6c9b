#include "Player.h"
#include "Town.h"
#include "definitions/Prices.h"
#include "definitions/QuestTriggers.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Log.h"
#include "engine/stage/Label.h"
#include "managers/DetailedManagerGameState.h"
#include "managers/IManagersScreen.h"
#include "managers/ManagersGameState.h"
#include "notices/RewardNoticeController.h"
#include "quests/GoalPlaces.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

namespace {

using definitions::BuildingResourceType;

class Managers : public testing::Test {
protected:
    explicit Managers(int level) : town(level) { town.Play(1); }

    Managers() : Managers(1) {}

    Entity Farm(BuildingResourceType goods) { return GetBuildingEntity(town.Game(), goods); }
    Entity Manager(const char* id) { return world::GetManagerEntity(town.Game(), id); }
    void Give(const char* id, int level, int cards) {
        world::Manager manager = Manager(id).Get<world::Manager>();
        manager.level = level;
        Manager(id).Replace<world::Manager>(manager);
        Manager(id).Replace<world::CountCards>(cards);
    }
    bool OnFarm() { return town.Get<states::GameStateMachine>().IsActive<states::CoreGameState>(); }
    BigInt Coins() { return town.Game().Get<world::SoftCurrency>().value; }

    play::Town town;
    play::Player player{town};
};

TEST_F(Managers, AreHiredSoThatTheirFarmRunsByItself) {
    const Entity farm = Farm(BuildingResourceType::Milk);
    farm.Set<world::Opened>(true);
    Give("Milk_Manager", 1, 0);
    town.Play(1);
    town.Game().Replace<world::SoftCurrency>(BigInt(0));
    town.Get<managers::IManagersScreen>().ShowManagersOf(farm);
    town.Play(1);
    town.Game().Replace<world::SoftCurrency>(BigInt(400));  // which the other farms earn meanwhile
    player.Tap("BuildingManagers/purchaseAutomationManagerBtn");
    EXPECT_TRUE(farm.Has<world::Automation>());
    EXPECT_LT(Coins(), BigInt(400));
    EXPECT_FALSE(OnFarm()) << "the manager is welcomed first";
    town.Play(1.5);
    EXPECT_TRUE(OnFarm());
}

TEST_F(Managers, AreHiredAsSoonAsTheirFirstCardHasCome) {
    const Entity station = Farm(BuildingResourceType::Train);
    town.Game().Replace<world::SoftCurrency>(BigInt(1000000));
    town.Get<managers::IManagersScreen>().ShowManagersOf(station);
    town.Play(1);
    player.Tap("BuildingManagers/purchaseAutomationManagerBtn");
    Give("Train_Manager", 1, 0);
    town.Play(5);
    EXPECT_TRUE(station.Has<world::Automation>());
    EXPECT_TRUE(OnFarm());
}

TEST_F(Managers, AreShownWithTheCardsThatComeWhileTheirWindowIsOpen) {
    const Entity station = Farm(BuildingResourceType::Train);
    station.Set<world::Automation>(true);
    Give("Train_Manager", 3, 6);
    town.Game().Replace<world::PieCurrency>(0.);
    town.Play(1);
    town.Get<managers::IManagersScreen>().ShowManagersOf(station);
    town.Play(1);
    const Object& upgrade = town.engine.loop.Require("BuildingManagers/purchaseAutomationManagerBtn");
    EXPECT_TRUE(upgrade.grey);
    EXPECT_EQ(player.Read("BuildingManagers/totalIncomeBonusText"), "<sprite name=soft>x3");

    auto pack = std::make_shared<definitions::PackReward>();
    pack->rewards = {std::make_shared<definitions::ManagersCardReward>(5, "Train_Manager"),
                     std::make_shared<definitions::PieCurrencyReward>(20)};
    town.Get<economy::IPurchaseTracker>().Grant({.reward = pack});
    town.Play(1);
    EXPECT_EQ(player.Read("NoticeReward/countLabel"), "x5");
    EXPECT_EQ(player.Read("NoticeReward/amountText"), "x20");
    player.Tap("NoticeReward/button");
    EXPECT_FALSE(player.Sees("NoticeReward"));
    EXPECT_FALSE(upgrade.grey);
    EXPECT_EQ(player.Read("BuildingManagers/countCardsText"), "11/8");
}

TEST_F(Managers, AreListedWithTheCardsThatComeWhileTheListIsOpen) {
    Give("Train_Manager", 3, 6);
    player.Tap("managersBtn");
    const auto read = [this](const char* name) -> std::string {
        for (const auto& card : town.engine.loop.Require("Managers/managersContent").Children()) {
            if (card->RequireObject("nameText").Require<Label>().Text() == name) {
                return card->RequireObject("countCardsText").Require<Label>().Text();
            }
        }
        return "";
    };
    EXPECT_EQ(read("Walter"), "6/8");
    EXPECT_EQ(read("Gus"), "0/1");
    auto pack = std::make_shared<definitions::PackReward>();
    pack->rewards = {std::make_shared<definitions::ManagersCardReward>(5, "Train_Manager"),
                     std::make_shared<definitions::ManagersCardReward>(1, "Barn_Manager")};
    town.Get<economy::IPurchaseTracker>().Grant({.reward = pack});
    town.Play(1);
    EXPECT_EQ(read("Walter"), "11/8");
    EXPECT_EQ(read("Gus"), "1/2");
    EXPECT_FALSE(town.Game().Select(All<world::Manager, world::New>()).First().Alive())
        << "the player has seen them";
}

TEST_F(Managers, AreListedOnceHoweverOftenTheListIsOpened) {
    player.Tap("managersBtn");
    const Object& list = town.engine.loop.Require("Managers/managersContent");
    EXPECT_EQ(list.Children().size(), 36u);
    player.Tap("Managers/content/close");
    EXPECT_TRUE(OnFarm());
    player.Tap("managersBtn");
    EXPECT_EQ(list.Children().size(), 36u);
}

TEST_F(Managers, OfAnEventLiveOnlyInItsTown) {
    player.ReadNews();
    player.news = "";
    town.Get<notices::RewardNoticeController>().AddToQueue(
        std::make_shared<definitions::ManagersCardReward>(1, "MV_Train_Animal"));
    player.ReadNews();
    EXPECT_EQ(player.news, "") << "this manager isn't news outside the event";
    town.Game().Set<world::UseEventPieCurrency>(true);
    town.Game().Replace<world::CurrentThematicEvent>(
        world::CurrentThematicEvent{.modelId = "Mistvale", .levelId = 201});
    town.LeaveFor(201);
    ASSERT_TRUE(town.ToFarm());
    town.Get<states::GameStateMachine>().Enter<managers::ManagersGameState>();
    town.Play(1);
    EXPECT_EQ(town.engine.loop.Require("Managers/managersContent").Children().size(), 27u);
    EXPECT_FALSE(town.Game().Select(All<world::Manager, world::New>()).First().Alive());
}

TEST_F(Managers, AreNotMarkedForAnUpgradeAtTheirLastLevel) {
    const Entity farm = Farm(BuildingResourceType::Milk);
    farm.Set<world::Opened>(true);
    farm.Set<world::Automation>(true);
    town.Game().Replace<world::PieCurrency>(1e9);
    town.Play(1);
    definitions::TargetAllTrigger spendPies;
    spendPies.ecsTrigger = "SpentPieTrigger";
    const auto& levels = Manager("Milk_Animal").Get<world::ManagerDefinition>().model->levels;
    for (const int below : {1, 0}) {
        Give("Milk_Animal", static_cast<int>(levels.size()) - 1 - below, 1000000);
        using enum world::BuildingManagerUpgradeNotifierState;
        EXPECT_EQ(economy::GetNotifierState(town.Game(), town.Get<economy::IFinanceProcessor>(), farm),
                  below ? Available : NotAvailable);
        EXPECT_EQ(quests::FindButton(spendPies, town.Game()).building, below ? farm : Entity());
    }
}

TEST_F(Managers, AreMarkedForAnUpgradeWhenItsReducedPriceCanBePaid) {
    const Entity farm = Farm(BuildingResourceType::Milk);
    farm.Set<world::Opened>(true);
    farm.Set<world::Automation>(true);
    Give("Milk_Animal", 1, 1000);
    town.Game().Replace<world::PieCurrency>(1.);
    town.Play(.1);
    const auto mark = [&] {
        return economy::GetNotifierState(town.Game(), town.Get<economy::IFinanceProcessor>(), farm);
    };
    using enum world::BuildingManagerUpgradeNotifierState;
    EXPECT_EQ(mark(), PartialAvailable);
    Manager("Milk_Animal")
        .Replace<world::ManagerUpgradePrice>(std::make_shared<definitions::PieCurrencyPrice>(1));
    EXPECT_EQ(mark(), Available) << "the player was promised a discount";
}

// Something else may spend the pies at the very moment when the cards are taken.
TEST_F(Managers, KeepTheirCardsWhenThePiesAreGone) {
    Give("Milk_Manager", 3, 12);
    town.Game().Replace<world::PieCurrency>(20.);
    player.ReadNews();
    const Entity martha = Manager("Milk_Manager");
    town.Get<states::GameStateMachine>().Enter<managers::DetailedManagerGameState>(
        {.manager = martha, .enableUpgrade = true});
    town.Play(1);
    Lifetime life;
    town.Game().Select<world::CountCards>().updated.Subscribe(
        life, [this](const Change&) { town.Game().Replace<world::PieCurrency>(0.); });
    player.Tap("ManagerDetailed/upgradeBtn");
    EXPECT_EQ(town.Game().Get<world::PieCurrency>().value, 0);
    EXPECT_EQ(martha.Get<world::Manager>().level, 3);
    EXPECT_EQ(martha.Get<world::CountCards>().value, 12);
}

// After being killed, the game has either the cards and the pies, or the level that they paid for.
TEST(ManagerUpgrade, IsPaidAsAWholeWheneverTheGameIsKilled) {
    const auto belongings = [](play::Session& run) {
        const Entity martha = world::GetManagerEntity(run.Game(), "Milk_Manager");
        return std::tuple(martha.Get<world::Manager>().level, world::ValueOf<world::CountCards>(martha),
                          run.Game().Get<world::PieCurrency>().value);
    };
    play::Machine machine;
    std::tuple before(0, 0, 0.);
    std::tuple after(0, 0, 0.);
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        const Entity martha = world::GetManagerEntity(run.Game(), "Milk_Manager");
        world::Manager manager = martha.Get<world::Manager>();
        manager.level = 3;
        martha.Replace<world::Manager>(manager);
        martha.Replace<world::CountCards>(12);
        run.Game().Replace<world::PieCurrency>(50.);
        run.Minimise(1);
        before = belongings(run);
        machine.remembers = true;
        run.Get<states::GameStateMachine>().Enter<managers::DetailedManagerGameState>(
            {.manager = martha, .enableUpgrade = true});
        run.Play(1);
        EXPECT_TRUE(run.engine.loop.Tap("ManagerDetailed/upgradeBtn").hit);
        run.Play(1);
        after = belongings(run);
        EXPECT_EQ(std::get<0>(after), 4);
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        const std::tuple now = belongings(run);
        EXPECT_TRUE(now == after || (now == before && &past != &machine.past.back()));
    }
}

struct Snowbell : Managers {
    Snowbell() : Managers(3) {}
};

TEST_F(Snowbell, HiresAManagerWhoHasReachedTheRequiredLevel) {
    const Entity farm = Farm(BuildingResourceType::Wool);
    farm.Set<world::Opened>(true);
    Give("Wool_Manager", 1, 1);
    town.Play(1);
    farm.Replace<world::ManagerAutomationLevelPrice>(110.);
    town.Game().Replace<world::PieCurrency>(5.);
    town.Game().Replace<world::SoftCurrency>(BigInt(200));
    player.ReadNews();
    for (const int cards : {1, 2}) {
        Give("Wool_Manager", 1, cards);
        town.Get<states::GameStateMachine>().Enter<states::CoreGameState>();
        town.Get<managers::IManagersScreen>().ShowManagersOf(farm);
        town.Play(1);
        EXPECT_EQ(town.engine.loop.Require("BuildingManagers/purchaseAutomationManagerBtn").grey, cards < 2);
    }
    EXPECT_EQ(player.Read("BuildingManagers/automationManagerRequiredText"),
              "Level 2 needed. Cards come from quests and chests.");
    player.Tap("BuildingManagers/purchaseAutomationManagerBtn");
    player.Tap("ManagerDetailed/upgradeBtn");
    EXPECT_EQ(Manager("Wool_Manager").Get<world::Manager>().level, 2);
    EXPECT_EQ(world::ValueOf<world::CollectedManagersUpgrades>(town.Game()), 1) << "for quests";
    town.Play(1);
    EXPECT_TRUE(farm.Has<world::Automation>());
    EXPECT_EQ(town.Game().Get<world::PieCurrency>().value, 0);
    EXPECT_EQ(Coins(), BigInt(90));
    town.Play(1);
    EXPECT_TRUE(OnFarm());
}

}  // namespace
