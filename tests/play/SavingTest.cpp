#include "../engine/device/FullDisk.h"
#include "Town.h"
#include "analytics/AnalyticsTimerService.h"
#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Log.h"
#include "notices/RewardNoticeController.h"
#include "outside/LocalStore.h"
#include "persistence/GameDataStorage.h"
#include "persistence/PlayerProfileService.h"
#include "persistence/SerializationService.h"
#include "world/Buildings.h"
#include "world/Chests.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

#include <utility>

namespace {

TEST(Saving, GoesOnWithTheTownAsItWasSaved) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_TRUE(
            std::exchange(run.Get<persistence::GameDataStorage>().miniGameRequirePresentation, false));
        run.Game().Replace<world::SoftCurrency>(1234567);
        run.Minimise(1);
        run.Game().Replace<world::SoftCurrency>(5);
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_GE(run.Game().Get<world::SoftCurrency>().value, 1234567);
    EXPECT_FALSE(run.Get<persistence::GameDataStorage>().miniGameRequirePresentation)
        << "only for new players";
}

TEST(Saving, KeepsNoNewsThatCannotBeShown) {
    play::Town town;
    LogCapture log;
    town.Get<notices::RewardNoticeController>().AddToQueue(
        std::make_shared<definitions::CollectionItemReward>(1, 99999));
    town.Play(1);
    EXPECT_TRUE(world::ValueOf<world::UnseenRewards>(town.Game()).empty());
    EXPECT_EQ(log.Take().size(), 1u);
}

TEST(Saving, LosesNoMoreThanTenSecondsOfPlay) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        machine.remembers = true;
        DateTime saved = machine.clock.now;
        for (int second = 0; second < 60; ++second) {
            run.Play(1);
            run.Game().Replace<world::SoftCurrency>(1000 + second);
            saved = machine.past.empty() ? saved : machine.past.back().clock.now;
            EXPECT_LE((machine.clock.now - saved).TotalSeconds(), 10);
        }
        machine.remembers = false;
    }
    play::Machine later(machine.past.back());
    play::Session run(later);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_GE(run.Game().Get<world::SoftCurrency>().value, 1050);
    EXPECT_GE(run.Get<analytics::AnalyticsTimerService>().TotalTime(), 50);
}

BigInt CoinsAndGoods(play::Session& run) {
    BigInt sum = run.Game().Get<world::SoftCurrency>().value;
    for (const Entity holder : run.Game().Select<world::AccumulatedProduct>()) {
        sum += world::StockOf(holder);
    }
    return sum;
}

TEST(Saving, KeepsTheGoodsInTheCartAndTheTrain) {
    play::Machine machine;
    std::vector<play::Past> moments;  // of the cart's round and the train's
    BigInt before;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        const auto building = [&run](int number) { return GetBuildingEntity(run.Game(), number); };
        building(2).Set<world::Opened>(true);
        building(2).Replace<world::AccumulatedProduct>(BigInt(1000));
        building(1).Replace<world::BuildingConfig>(60);
        before = CoinsAndGoods(run);
        machine.remembers = true;
        for (int moment = 0; moment < 5; ++moment) {
            building(0).Set<world::RequireGetProduct>(true);
            building(1).Set<world::RequireGetProduct>(true);
            run.Play(1.5);
            run.Minimise(1);
            moments.push_back(machine.past.back());
        }
    }
    for (const play::Past& moment : moments) {
        play::Machine later(moment);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_EQ(CoinsAndGoods(run), before);
        for (const int atHome : {0, 1}) {
            EXPECT_TRUE(GetBuildingEntity(run.Game(), atHome).Has<world::ProductReady>()) << atHome;
        }
    }
}

TEST(Saving, LeavesBusyBuildingsReadyAfterARestart) {
    play::Machine machine;
    const auto each = [](play::Session& run, auto&& does) {
        for (const int number : {0, 1, 2}) {
            does(GetBuildingEntity(run.Game(), number));
        }
    };
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        each(run, [](Entity building) {
            building.Set<world::Opened>(true);
            building.Replace<world::AccumulatedProduct>(BigInt(1000));
            building.Set<world::RequireGetProduct>(true);
        });
        run.Play(.5);
        each(run, [](Entity building) { EXPECT_TRUE(building.Has<world::Timer>()); });
        run.Minimise(1);
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    each(run, [](Entity building) { EXPECT_TRUE(building.Has<world::ProductReady>()); });
}

TEST(Saving, IsDoneOnceForSeveralLevels) {
    play::Town town;
    const Entity farm = GetBuildingEntity(town.Game(), 2);
    farm.Set<world::Opened>(true);
    town.Play(.2);
    const auto& profile = *town.game.Services().Get<persistence::PlayerProfileService>().LocalRawData();
    const int before = profile.index;
    town.Get<economy::BuildingsUpgradeController>().AddUpgrades(farm, 10);
    EXPECT_EQ(profile.index, before + 1);
}

TEST(Saving, TellsThePlayerOnceThatItIsImpossible) {
    play::Town town;
    auto& saves = town.game.Services().Get<persistence::SerializationService>();
    const FullDisk disk;
    for (const bool isTold : {true, false}) {
        saves.Serialize(true);
        town.Play(1);
        town.engine.loop.Step(0);
        EXPECT_EQ(town.engine.loop.Text("SaveFailed/titleText") == "Not saved!", isTold);
        EXPECT_EQ(town.engine.loop.Tap("SaveFailed/confirmButton").hit, isTold);
    }
}

TEST(Saving, IsDoneWhenThePlayerLeavesDuringAPayment) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.game.Services().Get<outside::LocalStore>().answer.seconds = outside::LocalStore::never;
        run.Get<economy::IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<definitions::InappPrice>("farm.gold1")},
             .reward = std::make_shared<definitions::HardCurrencyReward>(70)});
        run.Game().Replace<world::SoftCurrency>(123456);
        run.Close();
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_GE(run.Game().Get<world::SoftCurrency>().value, 123456);
}

TEST(Saving, IsDoneWhenTheProgramIsSetAside) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto saved = [&machine] { return machine.temp.folder.Read("Data/Profile.save"); };
    const auto before = saved();
    run.engine.loop.paused.Raise(true);
    EXPECT_NE(saved(), before);
}

}  // namespace
