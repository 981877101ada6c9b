#include "Town.h"
#include "offers/HeliBonusController.h"
#include "offers/IDailyBonus.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "tutorial/ITutorial.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

using play::Machine;
using play::Session;
using world::DailyBonusProgress;
using world::PieCurrency;
using world::ValueOf;

namespace {

bool Sees(Session& run, const char* object) {
    const Object* found = run.engine.loop.Find(object);
    return found && found->ActiveInHierarchy();
}

void Tap(Session& run, const char* button) {
    run.engine.loop.Layout();
    const auto tapped = run.engine.loop.Tap(button);
    EXPECT_TRUE(tapped.hit) << button << " lies behind " << tapped.blockedBy;
}

// Until something waits for the player, there or on the farm.
void ToTown(Session& run, int level) {
    ASSERT_TRUE(run.ToFarm());
    run.LeaveFor(level);
    run.Play(10);
}

TEST(IncomeBoost, GrowsWithEachVideoWhileItRuns) {
    play::Town town(2);
    town.Play(1);
    Tap(town, "incomeBoostBtn");
    town.Play(1);
    const std::pair<const char*, float> steps[] = {
        {"Boost x2", 2}, {"Boost x4", 4}, {"Boost x8", 8}, {"Restart timer", 8}};
    for (const auto& [button, multiplier] : steps) {
        EXPECT_EQ(town.engine.loop.Text("IncomeBoost/buttonText"), button);
        Tap(town, "IncomeBoost/adButton");
        town.Play(10);
        Tap(town, "NoticeReward/button");
        town.Play(5);
        EXPECT_EQ(ValueOf<world::BoosterMultiplier>(town.Game()), multiplier);
    }
    EXPECT_THAT(town.engine.loop.Text("IncomeBoost/time3"), testing::StartsWith("<style=sun>02:"));
    Tap(town, "IncomeBoost/close");
    town.Play(1);
    EXPECT_FALSE(Sees(town, "IncomeBoost"));
}

// It takes the place of the offer of more hours.
TEST(NoAds, IsSoldToWhoComesBack) {
    play::Town town(2);
    town.Game().Set<world::IdleTimeOfferPurchased>(true);
    world::GetBuildingEntity(town.Game(), 2).Set<world::Opened>(true);
    town.Play(1);
    town.Minimise(3600);
    town.Play(1);
    EXPECT_EQ(town.engine.loop.Text("noAdsProposalOffer/priceText"), "$4.99");
    Tap(town, "noAdsProposalOffer");
    town.Play(6);
    EXPECT_TRUE(town.Game().Has<world::NoAdsPurchased>());
    EXPECT_FALSE(Sees(town, "noAdsProposalOffer"));
    EXPECT_TRUE(Sees(town, "withoutAdsButton"));
}

TEST(DailyBonus, IsTakenOnceWhateverHappens) {
    Machine machine;
    {
        Session run(machine);
        run.hasInterruptions = true;
        ToTown(run, 2);
        ASSERT_TRUE(Sees(run, "DailyBonus"));
        machine.remembers = true;
        Tap(run, "DailyBonus/claimButton");
        run.Play(2);
        EXPECT_FALSE(Sees(run, "DailyBonus"));
        EXPECT_EQ(ValueOf<PieCurrency>(run.Game()), 40);
        run.Minimise(1);
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        Machine later(past);
        Session run(later);
        run.hasInterruptions = true;
        run.Play(20);
        EXPECT_EQ(ValueOf<PieCurrency>(run.Game()), Sees(run, "DailyBonus") ? 0 : 40);
    }
}

TEST(DailyBonus, LetsThePlayerSeeANewTownFirst) {
    Machine machine;
    Session run(machine);
    run.hasInterruptions = true;
    ASSERT_TRUE(run.ToTutorial());
    run.Get<tutorial::ITutorial>().Skip();
    run.LeaveFor(2);
    run.Play(10);
    for (int taps = 0; taps < 8 && Sees(run, "tutorial/bubble"); ++taps) {
        Tap(run, "tutorial/bubble");
        run.Play(.5);
    }
    run.Play(80, .5);
    EXPECT_TRUE(run.IsOnFarm());
    EXPECT_TRUE(run.Get<states::GameStateMachine>().IsActive<states::CoreGameState>());
    run.Play(20, .5);
    EXPECT_TRUE(Sees(run, "DailyBonus"));
}

TEST(DailyBonus, ComesAfterTheEarningsOfAnAbsence) {
    play::Town town(2);
    world::GetBuildingEntity(town.Game(), 2).Set<world::Opened>(true);
    town.Game().Replace<world::HardCurrency>(100.);
    town.Play(5);
    Tap(town, "NoticeReward/button");  // of the new farm
    town.Play(1);
    town.hasInterruptions = true;
    town.Minimise(3600);
    town.Play(1);
    Tap(town, "WelcomeBack/button");  // five times as much, which is celebrated
    town.Play(3);
    EXPECT_FALSE(Sees(town, "DailyBonus"));
    Tap(town, "NoticeReward/button");
    town.Play(4);
    EXPECT_TRUE(Sees(town, "DailyBonus"));
}

TEST(DailyBonus, TheNextIsReadyAtMidnight) {
    Machine machine;
    Session run(machine);
    run.hasInterruptions = true;
    ToTown(run, 2);
    const DateTime today = machine.clock.Now().Midnight();
    machine.clock.Pass(86400 - 60 - (machine.clock.Now() - today).TotalSeconds());
    run.Game().Replace<DailyBonusProgress>(6, today);
    run.Minimise(1);
    run.Play(3);
    Tap(run, "DailyBonus/claimButton");
    run.Play(5);
    const auto& bonus = run.Get<offers::IDailyBonus>();
    EXPECT_EQ(run.Game().Get<DailyBonusProgress>().id, 0) << "after the last day comes the first";
    EXPECT_FALSE(bonus.IsReady());
    run.Play(60);
    EXPECT_TRUE(bonus.IsReady());
    run.Game().Replace<DailyBonusProgress>(1, today + Duration::Seconds(5. * 365 * 86400));
    EXPECT_TRUE(bonus.IsReady()) << "the clock was wrong when he took the last one";
}

TEST(HeliBonus, IsCaughtWithATouch) {
    play::Town town;
    town.engine.loop.Layout();
    auto& helicopter = town.Get<offers::HeliBonusController>();
    const Promise<> flight = helicopter.Fly(8);
    town.Play(4);
    EXPECT_TRUE(flight.Pending());
    Tap(town, "heliBonus");
    EXPECT_FALSE(flight.Pending());
    town.Play(1);
    EXPECT_FALSE(Sees(town, "heliBonus"));
}

}  // namespace
