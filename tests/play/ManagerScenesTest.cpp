#include "Player.h"
#include "Town.h"
#include "definitions/Rewards.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/IPurchaseTracker.h"
#include "economy/NoticeModels.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Loop.h"
#include "managers/DetailedManagerGameState.h"
#include "managers/NewAnimalGameState.h"
#include "managers/UpgradeManagerFxController.h"
#include "notices/RewardNoticeController.h"
#include "shop/ShopPackGameState.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "ui/CameraMove.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

#include <gmock/gmock.h>

namespace {

class ManagerScenes : public testing::Test {
protected:
    ManagerScenes() {
        town.Game().Set<world::NewAnimalAnimationAvailableShow>(true);
        town.Game().Set<world::IncreaseFarmMultiplierAnimationAvailableShow>(true);
        town.Game().Replace<world::SoftCurrency>(BigInt(1000));
        town.Get<economy::BuildingsUpgradeController>().OpenBuilding(cows);
        for (int i = 0; i < 12; ++i) {
            town.Play(.5);
            town.engine.loop.Tap("NoticeReward/button");  // the news of a new farm
        }
    }

    Entity Manager(const char* id) { return world::GetManagerEntity(town.Game(), id); }
    void ReachStep(Entity building) {
        auto config = building.Get<world::BuildingConfig>();
        config.upgradeCount = 29;
        building.Replace<world::BuildingConfig>(config);
        town.Play(.1);
        town.Get<economy::BuildingsUpgradeController>().AddUpgrades(building, 1);
    }
    template<class T>
    bool Is() {
        return town.Get<states::GameStateMachine>().IsActive<T>();
    }
    const Camera& View() { return town.Get<Cameras>().world; }

    play::Town town;
    play::Player player{town};
    Entity cows = world::GetBuildingEntity(town.Game(), definitions::BuildingResourceType::Milk);
};

TEST_F(ManagerScenes, ShowAFarmAtItsNextStepAndGoBack) {
    const Vec2 before = View().position;
    ReachStep(cows);
    town.Play(1.5);
    EXPECT_TRUE(Is<managers::NewAnimalGameState>());
    EXPECT_EQ(View().halfWidth, 5);
    EXPECT_GT(View().position.x, 1) << "the farm lies to the right of the road";
    EXPECT_EQ(player.Read("StepFactor/factorText"), "x2");
    for (int i = 0; i < 25; ++i) {
        town.Play(.1);
        EXPECT_LT(View().position.x + View().halfWidth, 8.001f) << "the valley ends there";
    }
    EXPECT_TRUE(Is<states::CoreGameState>());
    EXPECT_EQ(View().halfWidth, 8);
    EXPECT_EQ(View().position, before);
    EXPECT_TRUE(player.Sees("managersBtn"));
}

TEST_F(ManagerScenes, LeaveThePlayerTheButtonsAtAStepWithoutAnimals) {
    const Entity train = world::GetBuildingEntity(town.Game(), definitions::BuildingResourceType::Train);
    ReachStep(train);
    town.Play(1);
    EXPECT_TRUE(player.Sees("StepFactor"));
    EXPECT_TRUE(player.Sees("managersBtn"));
    town.Play(3);
    EXPECT_FALSE(player.Sees("StepFactor"));

    const int highest = train.Get<world::BuildingMaxLevel>().value;  // which multiplies nothing
    train.Replace<world::BuildingConfig>(highest - 1);
    town.Play(.5);
    town.Get<economy::BuildingsUpgradeController>().AddUpgrades(train, 1);
    town.Play(1);
    EXPECT_FALSE(player.Sees("StepFactor"));
}

TEST_F(ManagerScenes, ShowTheFactorOfTwoQuickSteps) {
    const Entity train = world::GetBuildingEntity(town.Game(), definitions::BuildingResourceType::Train);
    ReachStep(train);
    town.Play(.2);  // the first factor isn't in sight yet
    town.Get<economy::BuildingsUpgradeController>().AddUpgrades(train, 30);
    town.Play(1);
    EXPECT_TRUE(player.Sees("StepFactor"));
}

TEST_F(ManagerScenes, DoNotHideTheFactorOfAnotherBuilding) {
    const Entity train = world::GetBuildingEntity(town.Game(), definitions::BuildingResourceType::Train);
    const auto isSeen = [this] { return player.Sees("StepFactor") && Is<states::CoreGameState>(); };
    for (const bool isFirst : {true, false}) {
        town.Play(5);
        ReachStep(isFirst ? train : cows);
        town.Play(.1);
        ReachStep(isFirst ? cows : train);
        town.Play(1);
        EXPECT_TRUE(Is<managers::NewAnimalGameState>());
        town.Play(3);
        EXPECT_TRUE(isSeen()) << isFirst;
    }
}

TEST_F(ManagerScenes, AreLeftWithOneTap) {
    ReachStep(cows);
    town.Play(.8);
    ASSERT_TRUE(Is<managers::NewAnimalGameState>());
    player.Tap("UpgradeManagerNotice/btnSkip", .2);
    EXPECT_FALSE(player.Sees("UpgradeManagerNotice/btnSkip")) << "the tap was noticed";
    town.Play(.8);
    EXPECT_TRUE(Is<states::CoreGameState>());
    EXPECT_EQ(View().halfWidth, 8);
    EXPECT_FALSE(player.Sees("UpgradeManagerNotice"));
}

TEST_F(ManagerScenes, OpenNothingWhenSkipIsTappedTooLate) {
    ReachStep(cows);
    town.Play(.8);
    town.engine.loop.Layout();
    const Object& skip = town.engine.loop.Require("UpgradeManagerNotice/btnSkip");
    const Vec2 place = town.Get<Cameras>().ui.ToScreen() * skip.ToRoot() * skip.Bounds().Center();
    town.Play(5);
    town.engine.loop.TapAt(place);
    town.Play(1);
    EXPECT_TRUE(Is<states::CoreGameState>());
}

TEST_F(ManagerScenes, WaitUntilTheGiftThatBroughtTheStepIsRead) {
    ReachStep(cows);
    town.Get<notices::RewardNoticeController>().AddToQueue(
        economy::ExtraBuildingLevelNoticeRewardModel{cows.Get<world::BuildingDefinition>().model, 1});
    town.Play(2);
    EXPECT_TRUE(Is<states::CoreGameState>());
    player.Tap("NoticeReward/button");
    EXPECT_TRUE(Is<managers::NewAnimalGameState>());
}

TEST_F(ManagerScenes, LetANewAnimalWaitForThePlayer) {
    town.Get<economy::IPurchaseTracker>().Grant(
        {.reward = std::make_shared<definitions::ManagersCardReward>(1, "Milk_Animal")});
    town.Play(3);
    EXPECT_FALSE(cows.Has<world::AvailableChangeAnimalSkin>());
    player.Tap("NoticeReward/button", .8);
    EXPECT_FALSE(cows.Has<world::AvailableChangeAnimalSkin>());
    town.Play(.4);
    EXPECT_TRUE(cows.Has<world::AvailableChangeAnimalSkin>());
    town.Play(2.5);
    EXPECT_TRUE(Is<states::CoreGameState>());
}

TEST_F(ManagerScenes, ComeOnceForABuildingWhateverItsCards) {
    auto pack = std::make_shared<definitions::PackReward>();
    for (const char* id : {"Barn_Manager", "Barn_Animal", "Barn_Device", "Milk_Animal", "Milk_Device",
                           "Wool_Animal", "Mushrooms_Animal"}) {
        pack->rewards.push_back(std::make_shared<definitions::ManagersCardReward>(2, id));
    }
    town.Get<economy::IPurchaseTracker>().Grant({.reward = pack});
    town.Play(1);
    player.Tap("NoticeReward/button", 0);  // what was in the pack
    player.ReadNews();
    EXPECT_EQ(player.news, "They help at the Barn!;They help at the Cow Farm!;They wait for new farms!;");
    std::string seen;
    for (int i = 0; i < 100 && !(Is<states::CoreGameState>() && !player.Sees("UpgradeManagerNotice")); ++i) {
        const std::string factor = player.Read("UpgradeManagerNotice/multiplierL");
        if (!factor.empty() && !seen.ends_with(factor + " ")) {
            seen += factor + " ";
        }
        EXPECT_FALSE(player.Sees("NoticeReward"));
        town.Play(.1);
    }
    EXPECT_EQ(seen, "x1 x4 ");
    EXPECT_TRUE(cows.Has<world::AvailableChangeAnimalSkin>());
}

TEST_F(ManagerScenes, WaitForAFarmThatIsStillARuin) {
    town.Get<economy::IPurchaseTracker>().Grant(
        {.reward = std::make_shared<definitions::ManagersCardReward>(1, "Wool_Animal")});
    player.ReadNews();
    EXPECT_THAT(player.news, testing::EndsWith(" waits for the Sheep Farm!;"));
    town.Play(2);
    EXPECT_TRUE(Is<states::CoreGameState>());
}

TEST_F(ManagerScenes, BringEachFarmItsNewAnimalsEvenWhenSkipped) {
    const Entity hens = world::GetBuildingEntity(town.Game(), definitions::BuildingResourceType::Eggs);
    hens.Set<world::Opened>(true);
    auto pack = std::make_shared<definitions::PackReward>();
    for (const char* id : {"Milk_Animal", "Eggs_Animal"}) {
        pack->rewards.push_back(std::make_shared<definitions::ManagersCardReward>(1, id));
    }
    town.Get<economy::IPurchaseTracker>().Grant({.reward = pack});
    player.ReadNews();
    town.Play(1);
    player.Tap("UpgradeManagerNotice/btnSkip", 2);
    EXPECT_TRUE(Is<states::CoreGameState>());
    EXPECT_TRUE(cows.Has<world::AvailableChangeAnimalSkin>());
    EXPECT_TRUE(hens.Has<world::AvailableChangeAnimalSkin>());
}

TEST_F(ManagerScenes, ComeOneAfterTheOtherAndGiveTheScreenBack) {
    const Vec2 before = View().position;
    auto& effects = town.Get<managers::UpgradeManagerFxController>();
    const Promise<> first = effects.ShowManagerUpgradeFarmFx(Manager("Milk_Manager"), 1, 2);
    town.Play(1);
    const Vec2 farm = View().position;
    const Promise<> second = effects.ShowManagerUpgradeFarmFx(Manager("Milk_Manager"), 2, 4);
    for (int i = 0; i < 15; ++i) {
        town.Play(.1);
        EXPECT_EQ(View().position, farm);
        EXPECT_FALSE(player.Sees("managersBtn")) << "between the two";
        EXPECT_TRUE(player.Sees("UpgradeManagerNotice"));
    }
    EXPECT_TRUE(first.Done());
    EXPECT_TRUE(second.Pending());
    town.Play(4);
    EXPECT_TRUE(second.Done());
    EXPECT_EQ(View().position, before);

    const Promise<> failed = effects.ShowManagerUpgradeFarmFx(Manager("Milk_Manager"), 1, 2);
    town.Play(.1);
    town.Get<ui::CameraMove>().TargetByPosition({3, 3}, .1f);
    town.Play(1);
    EXPECT_TRUE(failed.Failed());
    EXPECT_TRUE(player.Sees("managersBtn"));
    EXPECT_EQ(View().position.x, 0);
}

// A player who taps quickly reaches a step while a factor is still in sight.
TEST_F(ManagerScenes, LeaveTheCameraToEachOther) {
    const Promise<> factor = town.Get<managers::UpgradeManagerFxController>().ShowManagerUpgradeFarmFx(
        Manager("Milk_Manager"), 1, 2);
    ReachStep(cows);
    town.Play(1);
    EXPECT_TRUE(Is<states::CoreGameState>());
    for (int i = 0; i < 60 && factor.Pending(); ++i) {
        town.Play(.1);
    }
    EXPECT_TRUE(factor.Done());
    EXPECT_TRUE(Is<managers::NewAnimalGameState>());
}

TEST_F(ManagerScenes, ComeOnceForAllLevelsThatAreBoughtTogether) {
    const Entity rosa = Manager("Milk_Manager");
    const auto upgrade = [&](int cards) {
        rosa.Replace<world::CountCards>(cards);
        town.Get<states::GameStateMachine>().Enter<managers::DetailedManagerGameState>(
            {.manager = rosa, .enableUpgrade = true});
        town.Play(1);
        player.Tap("ManagerDetailed/upgradeBtn");
    };
    town.Game().Replace<world::PieCurrency>(1000.);
    upgrade(1 + 2 + 4);
    EXPECT_TRUE(Is<managers::DetailedManagerGameState>());
    town.engine.loop.Tap("ManagerDetailed/upgradeBtn");
    player.Tap("ManagerDetailed/upgradeBtn");  // a double tap
    EXPECT_EQ(rosa.Get<world::Manager>().level, 3);
    town.Play(1);
    EXPECT_TRUE(Is<states::CoreGameState>());
    EXPECT_EQ(player.Read("UpgradeManagerNotice/multiplierR"), "x1");
    town.Play(2);
    EXPECT_EQ(player.Read("UpgradeManagerNotice/multiplierR"), "x3");
    town.Play(3);

    upgrade(8);
    player.Tap("ManagerDetailed/upgradeBtn");  // leaves the scene
    EXPECT_TRUE(player.Sees("managersBtn"));
    EXPECT_FALSE(player.Sees("UpgradeManagerNotice"));

    town.Game().Replace<world::PieCurrency>(100.);  // 40 for this level, but 80 for the next one
    upgrade(1000);
    town.Play(1);
    EXPECT_TRUE(Is<states::CoreGameState>());
    EXPECT_TRUE(player.Sees("UpgradeManagerNotice"));
}

TEST_F(ManagerScenes, SellCardsToPlayersWhoLackThem) {
    const Entity rosa = Manager("Milk_Manager");
    rosa.Replace<world::Manager>([&] {
        world::Manager manager = rosa.Get<world::Manager>();
        manager.level = 3;
        return manager;
    }());
    rosa.Replace<world::CountCards>(3);
    town.Game().Replace<world::HardCurrency>(20.);
    town.Get<states::GameStateMachine>().Enter<managers::DetailedManagerGameState>(
        {.manager = rosa, .enableUpgrade = true});
    town.Play(1);
    EXPECT_EQ(player.Read("ManagerDetailed/upgradeBtnPriceText"), "Upgrade <sprite name=pie> 20");
    player.Tap("ManagerDetailed/upgradeBtn");
    EXPECT_TRUE(player.Sees("NoticeDontEnoughCards")) << "cards for gems come first";
    player.Tap("NoticeDontEnoughCards/close", .4);
    EXPECT_TRUE(Is<managers::DetailedManagerGameState>());
    player.Tap("ManagerDetailed/close", .4);
    player.Tap("Pack/buyBtn");  // where the player expected the list
    EXPECT_FALSE(player.Sees("PurchaseRunning"));
    EXPECT_TRUE(Is<shop::ShopPackGameState>()) << "players who leave without cards are offered a pack, once";
    town.Get<states::GameStateMachine>().GoBack();
    town.Get<states::GameStateMachine>().Enter<managers::DetailedManagerGameState>(
        {.manager = rosa, .enableUpgrade = true});
    town.Play(1);
    player.Tap("ManagerDetailed/upgradeBtn");
    player.Tap("NoticeDontEnoughCards/acceptBtn");
    EXPECT_TRUE(player.Sees("NoticeDontEnoughHard"));
    player.Tap("NoticeDontEnoughHard/close");
    EXPECT_TRUE(player.Sees("NoticeDontEnoughCards"));
    town.Game().Replace<world::HardCurrency>(35.);
    player.Tap("NoticeDontEnoughCards/acceptBtn");
    EXPECT_EQ(rosa.Get<world::CountCards>().value, 8);
    EXPECT_EQ(town.Game().Get<world::HardCurrency>().value, 0);
    EXPECT_FALSE(player.Sees("NoticeDontEnoughCards"));
}

TEST_F(ManagerScenes, SayWhatAFirstCardBrings) {
    town.Get<states::GameStateMachine>().Enter<managers::DetailedManagerGameState>(
        {.manager = Manager("Honey_Animal"), .enableUpgrade = true});
    town.Play(1);
    EXPECT_FALSE(town.engine.loop.Require("ManagerDetailed/upgradeBtn").grey);
    player.Tap("ManagerDetailed/upgradeBtn");
    EXPECT_EQ(player.Read("NoticeDontEnoughCards/multiplierText"), "x2");
}

}  // namespace
