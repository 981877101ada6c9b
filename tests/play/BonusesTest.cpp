#include "Player.h"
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
using play::Player;
using play::Session;
using world::DailyBonusProgress;
using world::PieCurrency;
using world::ValueOf;

namespace {

// Goes to a town, and plays until something waits for the player.
void ToTown(Session& run, int level) {
    ASSERT_TRUE(run.ToFarm());
    run.LeaveFor(level);
    run.Play(10);
}

TEST(IncomeBoost, GrowsWithEachVideoWhileItRuns) {
    play::Town town(2);
    town.Play(1);
    Player(town).Tap("incomeBoostBtn");
    const std::pair<const char*, float> steps[] = {
        {"Boost x2", 2}, {"Boost x4", 4}, {"Boost x8", 8}, {"Restart timer", 8}};
    for (const auto& [button, multiplier] : steps) {
        EXPECT_EQ(Player(town).Read("IncomeBoost/buttonText"), button);
        Player(town).Tap("IncomeBoost/adButton", 10);
        Player(town).Tap("NoticeReward/button", 5);
        EXPECT_EQ(ValueOf<world::BoosterMultiplier>(town.Game()), multiplier);
    }
    EXPECT_THAT(Player(town).Read("IncomeBoost/time3"), testing::StartsWith("<style=sun>02:"));
    Player(town).Tap("IncomeBoost/close");
    EXPECT_FALSE(Player(town).Sees("IncomeBoost"));
    town.LeaveFor(3);
    ASSERT_TRUE(town.ToFarm());
    EXPECT_EQ(ValueOf<world::BoosterMultiplier>(town.Game()), 8) << "the player takes the boost along";
}

// The removal of ads takes the place of the offer of more hours.
TEST(NoAds, IsSoldToReturningPlayers) {
    play::Town town(2);
    town.Game().Set<world::IdleTimeOfferPurchased>(true);
    world::GetBuildingEntity(town.Game(), 2).Set<world::Opened>(true);
    town.Play(1);
    town.Minimise(3600);
    town.Play(1);
    EXPECT_EQ(Player(town).Read("noAdsProposalOffer/priceText"), "$4.99");
    for (int i = 0; i < 4; ++i) {
        Player(town).Tap("noAdsProposalOffer", 1);  // meant for the farm, which the window has just covered
    }
    town.Play(5);
    EXPECT_FALSE(town.Game().Has<world::NoAdsPurchased>());
    Player(town).Tap("noAdsProposalOffer", 6);
    EXPECT_TRUE(town.Game().Has<world::NoAdsPurchased>());
    EXPECT_FALSE(Player(town).Sees("noAdsProposalOffer"));
    EXPECT_TRUE(Player(town).Sees("WelcomeBackView/withoutVideo"));
}

TEST(DailyBonus, IsTakenOnceWhateverHappens) {
    Machine machine;
    machine.clock.Pass(11. * 3600);
    machine.clock.offset = 8. * 3600;  // where the next day has already begun
    {
        Session run(machine);
        run.hasInterruptions = true;
        ToTown(run, 2);
        ASSERT_TRUE(Player(run).Sees("DailyBonus"));
        machine.remembers = true;
        Player(run).Tap("DailyBonus/claimButton", 2);
        EXPECT_FALSE(Player(run).Sees("DailyBonus"));
        EXPECT_EQ(ValueOf<PieCurrency>(run.Game()), 40);
        run.Minimise(1);
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        Machine later(past);
        Session run(later);
        run.hasInterruptions = true;
        run.Play(20);
        EXPECT_EQ(ValueOf<PieCurrency>(run.Game()), Player(run).Sees("DailyBonus") ? 0 : 40);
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
    for (int taps = 0; taps < 8 && Player(run).Sees("tutorial/bubble"); ++taps) {
        Player(run).Tap("tutorial/bubble", .5);
    }
    run.Play(80, .5);
    EXPECT_TRUE(run.IsOnFarm());
    EXPECT_TRUE(run.Get<states::GameStateMachine>().IsActive<states::CoreGameState>());
    run.Play(20, .5);
    EXPECT_TRUE(Player(run).Sees("DailyBonus"));
}

TEST(DailyBonus, ComesAfterTheEarningsOfAnAbsence) {
    play::Town town(2);
    world::GetBuildingEntity(town.Game(), 2).Set<world::Opened>(true);
    town.Game().Replace<world::HardCurrency>(100.);
    town.Play(5);
    Player(town).Tap("NoticeReward/button");  // the news of the farm
    town.hasInterruptions = true;
    town.Minimise(3600);
    town.Play(2);
    Player(town).Tap("WelcomeBack/anotherPrice", 3);  // five times as much, which a notice celebrates
    EXPECT_FALSE(Player(town).Sees("DailyBonus"));
    Player(town).Tap("NoticeReward/button", 4);
    EXPECT_TRUE(Player(town).Sees("DailyBonus"));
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
    Player(run).Tap("DailyBonus/claimButton", 5);
    const auto& bonus = run.Get<offers::IDailyBonus>();
    EXPECT_EQ(run.Game().Get<DailyBonusProgress>().id, 0) << "after the last day comes the first";
    EXPECT_FALSE(bonus.IsReady());
    run.Play(60);
    EXPECT_TRUE(bonus.IsReady());
    run.Game().Replace<DailyBonusProgress>(1, today + Duration::Seconds(5. * 365 * 86400));
    EXPECT_TRUE(bonus.IsReady()) << "the clock was wrong when the last one was taken";
}

TEST(DailyBonus, ComesToPlayersWhoNeverCloseTheWindow) {
    Machine machine;
    Session run(machine);
    run.hasInterruptions = true;
    ToTown(run, 2);
    Player(run).Tap("DailyBonus/claimButton", 5);
    run.hasInterruptions = false;
    machine.clock.Pass(86400);
    run.Play(300, 1);
    run.hasInterruptions = true;
    run.Play(5);
    EXPECT_FALSE(Player(run).Sees("DailyBonus")) << "nobody is there";
    run.engine.loop.TapAt({5, 470});
    run.Play(5);
    EXPECT_TRUE(Player(run).Sees("DailyBonus"));
}

TEST(HeliBonus, IsCaughtWithATouch) {
    play::Town town;
    town.engine.loop.Layout();
    auto& helicopter = town.Get<offers::HeliBonusController>();
    const Promise<> flight = helicopter.Fly(8);
    town.Play(4);
    EXPECT_TRUE(flight.Pending());
    Player(town).Tap("heliBonus", 0);
    EXPECT_FALSE(flight.Pending());
    town.Play(1);
    EXPECT_FALSE(Player(town).Sees("heliBonus"));
}

}  // namespace
