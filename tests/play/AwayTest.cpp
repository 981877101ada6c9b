#include "Player.h"
#include "Town.h"
#include "analytics/IPlayTime.h"
#include "managers/NewAnimalGameState.h"
#include "settings/SettingsGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "towns/ChangeLevelController.h"
#include "tutorial/ITutorial.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

using play::Player;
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
    return Player(run).Sees("WelcomeBack");
}

TEST(Away, TapsMeantForTheFarmBuyNothingInTheWelcome) {
    play::Town town;
    town.Game().Replace<world::HardCurrency>(100.);
    OpenFarm(town);
    town.Minimise(3600);
    town.Play(1);
    for (int i = 0; i < 4; ++i) {
        Player(town).Tap("WelcomeBack/anotherPrice", .7);
        Player(town).Tap("WelcomeBack/offerView", .7);
    }
    EXPECT_EQ(Player(town).Gems(), 100);
    EXPECT_FALSE(Player(town).Sees("PopupOffer"));
    town.Play(1);
    Player(town).Tap("WelcomeBack/anotherPrice", .7);
    EXPECT_LT(Player(town).Gems(), 100);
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
        Player(run).Tap(take);
        EXPECT_GE(Coins(run), coins);
    }  // killed
    Session run(machine);
    EXPECT_FALSE(IsWelcomed(run));
    EXPECT_GE(Coins(run), coins);
}

// Also when the limit has grown, or when the player hasn't taken the earnings of an earlier absence.
TEST(Away, TheBarTellsTheHoursThatArePaid) {
    const struct {
        bool buysMoreHours;  // at the previous welcome
        const char* window;
        const char* hours;
        const char* end;  // of the bar
    } nights[] = {{false, "WelcomeBack", "1 hour", "1h"},
                  {false, "WelcomeBack", "2 hours", "2h"},
                  {true, "WelcomeBackView", "10 hours", "16h"}};
    play::Machine machine;
    auto run = std::make_unique<Session>(machine);
    ASSERT_TRUE(run->ToFarm());
    OpenFarm(*run);
    run->Close();
    for (const auto& [buysMoreHours, window, hours, end] : nights) {
        const std::string worked = "/workedText";
        if (buysMoreHours) {
            Player(*run).Tap("WelcomeBack/offerView", 2);
            Player(*run).Tap("PopupOffer/purchaseBtn", 3);
            EXPECT_EQ(Player(*run).Read(window + worked), "Worked for 2 hours. Next time: up to 8h");
        }
        run.reset();  // killed
        machine.clock.Pass(10 * 3600);
        run = std::make_unique<Session>(machine);
        run->Play(5);
        EXPECT_EQ(Player(*run).Read(window + worked),
                  std::string("Worked for ") + hours + ", then took a nap");
        const char* lastMark = buysMoreHours ? "/mark3" : "/mark0";
        EXPECT_THAT(Player(*run).Read(std::string(window) + lastMark), testing::HasSubstr(end));
    }
}

TEST(Away, ABoostOfAMinuteIsNotPaidForTheNight) {
    play::Machine machine;
    BigInt usual;
    {
        Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        OpenFarm(run);
        usual = Earned(run, 3600);
        const Entity boost = run.Game().Create();
        boost.Add<world::ConcreteBuildingProductionIncreaseEvent>(2, 10.f);
        boost.Add<world::Timer>(60.f, 60.f);
        run.Play(1);
        EXPECT_GT(Earned(run, 3600), usual);
        run.Close();
    }
    machine.clock.Pass(3600);
    Session run(machine);
    ASSERT_TRUE(IsWelcomed(run));
    EXPECT_EQ(run.Game().Get<world::UnclaimedIncome>().coins, usual);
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

TEST(Away, SleepOfTheDeviceCountsAsAnAbsence) {
    play::Machine machine;
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    OpenFarm(run);
    run.Play(5);
    Player(run).Tap("NoticeReward/button");  // the news of the farm
    const auto& playTime = run.Get<analytics::IPlayTime>();
    const int visits = playTime.SessionNum();
    machine.clock.Pass(3600);
    run.engine.loop.slept.Raise(3600);
    EXPECT_EQ(playTime.SessionNum(), visits + 1);
    ASSERT_TRUE(IsWelcomed(run));
    const BigInt coins = Coins(run) + Earned(run, 3600);
    Player(run).Tap(take);
    EXPECT_GE(Coins(run), coins);
}

bool IsGreeted(Session& run) { return Player(run).Sees("tutorial/bubble"); }
void HearGreeting(Session& run) {
    for (int taps = 0; taps < 20 && IsGreeted(run); ++taps) {
        Player(run).Tap("tutorial/bubble", .5);
    }
}
void WatchScene(Session& run) {
    HearGreeting(run);
    run.Get<states::GameStateMachine>().Enter<managers::NewAnimalGameState>(GetBuildingEntity(run.Game(), 2));
    run.Play(.5);
}
void WatchVideo(Session& run) {
    HearGreeting(run);
    Player(run).Tap("incomeBoostBtn");
    Player(run).Tap("IncomeBoost/adButton", .5);
}

// Something that must not be interrupted, and what ends it.
struct Occupation {
    const char* name;
    void (*begin)(Session& run);
    void (*end)(Session& run);
};
constexpr Occupation occupations[] = {
    {"a greeting that waits", [](Session&) {}, HearGreeting},
    {"the scene of a new animal", WatchScene, [](Session& run) { run.Play(4); }},
    {"a video", WatchVideo,
     [](Session& run) {
         run.Play(8);
         Player(run).Tap("NoticeReward/button");
         EXPECT_EQ(world::ValueOf<world::BoosterMultiplier>(run.Game()), 2)
             << "the boost from the video has just begun";
     }},
};

TEST(Away, WhateverWasInTheWayTheAbsenceIsPaidOnceAfterwards) {
    constexpr int night = 8 * 3600;
    for (const Occupation& one : occupations) {
        SCOPED_TRACE(one.name);
        play::Machine machine;
        Session run(machine);
        ASSERT_TRUE(run.ToTutorial());
        run.Get<tutorial::ITutorial>().Skip();
        run.LeaveFor(2);
        run.Play(10);
        ASSERT_TRUE(IsGreeted(run));
        GetBuildingEntity(run.Game(), 2).Set<world::Opened>(true);
        const Entity offer = run.Game().Create();
        offer.Add<world::Opened>();
        offer.Add<world::GlobalTimer>(100000.f, 100000.f);
        run.Play(.2);
        const BigInt pay = Earned(run, 3600);
        one.begin(run);
        const double before = run.Seconds();
        run.Minimise(night);
        run.Play(.5);
        EXPECT_FALSE(Player(run).Sees("WelcomeBack"));
        one.end(run);
        ASSERT_TRUE(IsWelcomed(run));
        const double played = run.Seconds() - before;
        EXPECT_NEAR(offer.Get<world::GlobalTimer>().current, 100000 - night - played, played + 10);
        ASSERT_GT(pay, 0);
        const BigInt coins = Coins(run) + pay;
        Player(run).Tap(take);
        EXPECT_GE(Coins(run), coins);
        EXPECT_FALSE(IsWelcomed(run));
    }
}

TEST(Away, TheBackKeyLeavesTheScreenBehindTheWelcome) {
    play::Town town;
    OpenFarm(town);
    auto& screens = town.Get<states::GameStateMachine>();
    screens.Enter<settings::SettingsGameState>();
    town.Minimise(3600);
    ASSERT_TRUE(IsWelcomed(town));
    town.engine.loop.back.Raise();
    town.Play(1);
    EXPECT_TRUE(screens.IsActive<settings::SettingsGameState>());
}

TEST(Away, AWelcomeThatWasInterruptedComesAgainUntilItIsTaken) {
    play::Town town;
    OpenFarm(town);
    town.Minimise(3600);
    ASSERT_TRUE(IsWelcomed(town));
    auto& pauses = town.Get<states::PauseOverlayGameStateMachine>();
    pauses.Enter<states::EmptyPauseOverlayGameState>();
    EXPECT_FALSE(IsWelcomed(town));
    pauses.GoBack();
    EXPECT_TRUE(IsWelcomed(town));
    Player(town).Tap(take, 0);
    pauses.Enter<states::EmptyPauseOverlayGameState>();  // while the window is still closing
    pauses.GoBack();
    EXPECT_FALSE(IsWelcomed(town));
    pauses.GoBack();
    EXPECT_FALSE(IsWelcomed(town));
}

// The welcome window stays for a moment behind the news of what it paid.
TEST(Away, PlayersWhoLeaveRightAfterTheirRewardAreWelcomedAgain) {
    play::Town town;
    OpenFarm(town);
    town.Game().Replace<world::HardCurrency>(1000.);
    town.Minimise(3600);
    ASSERT_TRUE(IsWelcomed(town));
    Player(town).Tap("WelcomeBack/anotherPrice", .1);
    ASSERT_TRUE(town.IsOnFarm());
    town.Minimise(3600);
    EXPECT_TRUE(IsWelcomed(town));
}

TEST(Away, EarningsThatWereNotTakenJoinTheNextOnes) {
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
    Player(run).Tap(take);
    EXPECT_GE(Coins(run), coins);
    EXPECT_LT(Coins(run), coins + Earned(run, 3600));
}

TEST(Away, EarningsAreKeptWhenTheGameIsKilledAtTheWelcome) {
    play::Machine machine;
    {
        Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        OpenFarm(run);
        run.Minimise(10 * 3600);
        ASSERT_TRUE(IsWelcomed(run));
    }
    machine.clock.Pass(10 * 3600);
    Session run(machine);
    ASSERT_TRUE(IsWelcomed(run));
    const BigInt coins = Coins(run) + Earned(run, 2 * 3600);
    Player(run).Tap(take);
    EXPECT_GE(Coins(run), coins) << "an hour of each night";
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
