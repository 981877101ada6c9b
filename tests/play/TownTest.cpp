#include "Player.h"
#include "Town.h"
#include "economy/BuildingsUpgradeController.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

namespace {

TEST(Town, LivesWithoutAWindow) {
    play::Town town;
    const Entity farm = town.Game().Create();
    farm.Add<world::Opened>();
    farm.Add<world::Timer>(5.f, 10.f);
    town.Play(3);
    EXPECT_NEAR(farm.Get<world::Timer>().current, 2, .01);
    town.Play(3);
    EXPECT_FALSE(farm.Has<world::Timer>());
}

TEST(Town, SellsLevels) {
    play::Town town;
    town.Play(1);
    const Entity farm = world::GetBuildingEntity(town.Game(), 2);
    auto& upgrades = town.Get<economy::BuildingsUpgradeController>();
    upgrades.OpenBuilding(farm);
    town.Game().Replace<world::SoftCurrency>(BigInt(1'000'000'000'000));
    for (const int levels : {9, 1}) {  // up to the next star, or one by one
        play::Player(town).Tap("upgradeModeBtn");
        EXPECT_EQ(farm.Get<world::BuildingUpgradePrice>().targetLevel, 1 + levels);
    }
    for (int i = 0; i < 100; ++i) {
        upgrades.BuyUpgrade(farm);
    }
    EXPECT_EQ(farm.Get<world::BuildingConfig>().upgradeCount, 101);
    EXPECT_LT(town.Game().Get<world::SoftCurrency>().value, BigInt(1'000'000'000'000));
}

}  // namespace
