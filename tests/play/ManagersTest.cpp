#include "Town.h"
#include "engine/core/Log.h"
#include "managers/IManagersScreen.h"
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
    void Tap(const char* button) {
        town.engine.loop.Layout();
        const auto tapped = town.engine.loop.Tap(button);
        EXPECT_TRUE(tapped.hit) << button << " lies behind " << tapped.blockedBy;
        town.Play(1);
    }
    void ReadNotices() {
        town.Play(2);
        while (town.engine.loop.Find("NoticeReward")->ActiveInHierarchy()) {
            Tap("NoticeReward/button");
        }
    }
    bool OnFarm() { return town.Get<states::GameStateMachine>().IsActive<states::CoreGameState>(); }
    BigInt Coins() { return town.Game().Get<world::SoftCurrency>().value; }

    play::Town town;
};

TEST_F(Managers, AreHiredSoThatTheirFarmRunsByItself) {
    const Entity farm = Farm(BuildingResourceType::Milk);
    farm.Set<world::Opened>(true);
    Give("Milk_Manager", 1, 0);
    town.Play(1);
    town.Game().Replace<world::SoftCurrency>(BigInt(400));
    town.Get<managers::IManagersScreen>().ShowManagersOf(farm);
    town.Play(1);
    Tap("BuildingManagers/purchaseAutomationManagerBtn");
    EXPECT_TRUE(farm.Has<world::Automation>());
    EXPECT_LT(Coins(), BigInt(400));
    EXPECT_TRUE(OnFarm());
}

TEST_F(Managers, StandInAListThatKeepsItsOrder) {
    Tap("managersBtn");
    const Object& list = *town.engine.loop.Find("Managers/managersContent");
    EXPECT_EQ(list.Children().size(), 36u);
    Tap("Managers/content/close");
    EXPECT_TRUE(OnFarm());
    Tap("managersBtn");
    EXPECT_EQ(list.Children().size(), 36u);
}

struct Snowbell : Managers {
    Snowbell() : Managers(3) {}
};

TEST_F(Snowbell, HiresWhoHasReachedTheLevelHeNeeds) {
    const Entity farm = Farm(BuildingResourceType::Wool);
    farm.Set<world::Opened>(true);
    Give("Wool_Manager", 1, 2);
    town.Play(1);
    farm.Replace<world::ManagerAutomationLevelPrice>(110.);
    town.Game().Replace<world::PieCurrency>(5.);
    town.Game().Replace<world::SoftCurrency>(BigInt(200));
    ReadNotices();
    town.Get<managers::IManagersScreen>().ShowManagersOf(farm);
    town.Play(1);
    EXPECT_EQ(town.engine.loop.Text("BuildingManagers/automationManagerRequiredText"),
              "Upgrade to level 2 to hire");
    Tap("BuildingManagers/purchaseAutomationManagerBtn");
    Tap("ManagerDetailed/upgradeBtn");
    EXPECT_EQ(Manager("Wool_Manager").Get<world::Manager>().level, 2);
    EXPECT_TRUE(farm.Has<world::Automation>());
    EXPECT_EQ(town.Game().Get<world::PieCurrency>().value, 0);
    EXPECT_EQ(Coins(), BigInt(90));
    Tap("NoticeReward/button");
    town.Play(1);
    town.Play(6);
    EXPECT_TRUE(OnFarm());
}

}  // namespace
