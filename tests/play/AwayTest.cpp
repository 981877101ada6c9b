#include "Town.h"
#include "analytics/IPlayTime.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "towns/ChangeLevelController.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

using play::Session;
using world::SoftCurrency;

namespace {

constexpr const char* take = "WelcomeBack/closeBtn";

// A farm that earns something.
void OpenFarm(Session& run) {
    GetBuildingEntity(run.Game(), 2).Set<world::Opened>(true);
    run.Play(1);
}

BigInt Coins(Session& run) { return run.Game().Get<SoftCurrency>().value; }

BigInt Earned(Session& run, int seconds) {
    return static_cast<std::int64_t>(run.Game().Get<world::SummaryIncome>().value * seconds / 2);
}

bool IsWelcomed(Session& run) {
    run.Play(5);
    return run.engine.loop.Find("WelcomeBack")->ActiveInHierarchy();
}

TEST(Away, TheNightIsPaidOnce) {
    play::Machine machine;
    {
        Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        OpenFarm(run);
        run.Close();
    }
    machine.clock.Pass(10 * 3600);
    BigInt coins;
    {
        Session run(machine);
        ASSERT_TRUE(IsWelcomed(run));
        coins = Coins(run);
        run.Play(5);
        EXPECT_EQ(Coins(run), coins) << "the world stands still";
        coins = coins + Earned(run, 3600);
        EXPECT_TRUE(run.engine.loop.Tap(take).hit);
        run.Play(1);
        EXPECT_GE(Coins(run), coins);
    }  // killed
    Session run(machine);
    EXPECT_FALSE(IsWelcomed(run));
    EXPECT_GE(Coins(run), coins);
}

TEST(Away, AShortAbsenceOnlyLetsTimersPass) {
    play::Town town;
    OpenFarm(town);
    const Entity offer = town.Game().Create();
    offer.Add<world::Opened>();
    const std::pair<int, bool> absences[] = {{299, false}, {300, true}};
    for (const auto& [seconds, isWelcomed] : absences) {
        offer.Replace<world::GlobalTimer>(600.f, 1000.f);
        town.Minimise(seconds);
        EXPECT_NEAR(offer.Get<world::GlobalTimer>().current, 600 - seconds, 1);
        EXPECT_EQ(IsWelcomed(town), isWelcomed) << seconds;
    }
}

TEST(Away, ADeviceThatSleepsIsLeftAlone) {
    play::Machine machine;
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    OpenFarm(run);
    run.Play(5);
    EXPECT_TRUE(run.engine.loop.Tap("NoticeReward/button").hit);  // it is new
    run.Play(1);
    const auto& playTime = run.Get<analytics::IPlayTime>();
    const int visits = playTime.SessionNum();
    machine.clock.Pass(3600);
    run.engine.loop.slept.Raise(3600);
    EXPECT_EQ(playTime.SessionNum(), visits + 1);
    ASSERT_TRUE(IsWelcomed(run));
    const BigInt coins = Coins(run) + Earned(run, 3600);
    EXPECT_TRUE(run.engine.loop.Tap(take).hit);
    run.Play(1);
    EXPECT_GE(Coins(run), coins);
}

TEST(Away, AnOfferThatSomethingInterruptedComesAgainUntilItIsTaken) {
    play::Town town;
    OpenFarm(town);
    town.Minimise(3600);
    ASSERT_TRUE(IsWelcomed(town));
    auto& pauses = town.Get<states::PauseOverlayGameStateMachine>();
    pauses.Enter<states::EmptyPauseOverlayGameState>();
    EXPECT_FALSE(IsWelcomed(town));
    pauses.GoBack();
    EXPECT_TRUE(IsWelcomed(town));
    EXPECT_TRUE(town.engine.loop.Tap(take).hit);
    pauses.Enter<states::EmptyPauseOverlayGameState>();  // while the window still closes
    pauses.GoBack();
    EXPECT_FALSE(IsWelcomed(town));
    pauses.GoBack();
    EXPECT_FALSE(IsWelcomed(town));
}

TEST(Away, WhatWasNotTakenJoinsTheNextAbsence) {
    play::Machine machine;
    {
        Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        OpenFarm(run);
        run.Minimise(3600);
        ASSERT_TRUE(IsWelcomed(run));
        run.Minimise(3600);
        ASSERT_TRUE(IsWelcomed(run));
        run.Close();
    }
    machine.clock.Pass(3600);
    Session run(machine);
    ASSERT_TRUE(IsWelcomed(run));
    const BigInt coins = Coins(run) + Earned(run, 3 * 3600);
    EXPECT_TRUE(run.engine.loop.Tap(take).hit);
    run.Play(1);
    EXPECT_GE(Coins(run), coins);
    EXPECT_LT(Coins(run), coins + Earned(run, 3600));
}

TEST(Away, ATownKeepsWhatItEarnedWhileThePlayerIsInAnother) {
    play::Town town;
    const auto change = [&town](auto request) {
        request(town.Get<towns::ChangeLevelController>());
        town.Play(.1);
        ASSERT_TRUE(town.ToFarm());
    };
    change([](auto& levels) { levels.StartNewLevel(101); });
    const BigInt coins = Coins(town) + 500;
    town.Game().Replace<SoftCurrency>(coins);
    change([](auto& levels) { levels.SwitchToCampaign(false); });
    EXPECT_EQ(town.Game().Get<world::LevelId>().value, 1);
    EXPECT_LT(Coins(town), coins);
    change([](auto& levels) { levels.SwitchToLevel(101); });
    EXPECT_EQ(Coins(town), coins);
}

}  // namespace
