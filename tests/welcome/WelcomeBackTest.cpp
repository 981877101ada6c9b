#include "Absence.h"
#include "engine/core/Log.h"
#include "welcome/WelcomeBackController.h"
#include "world/Boosters.h"

#include <gtest/gtest.h>

using namespace economy;
using namespace welcome;
using namespace world;

namespace {

struct Town : Level {
    Town() { _scope.Add<WelcomeBackController>(); }
};

class WelcomeBack : public testing::Test {
protected:
    WelcomeBack() {
        level.Start();
        level.Building(2).Set<Opened>(true);
        level.Step(1, 5);
    }

    std::shared_ptr<const UnclaimedIncome> ReturnAfter(double seconds) {
        return _absence.Pass(level, seconds);
    }

    Town level;

private:
    LogCapture _log;
    Absence _absence;
};

TEST_F(WelcomeBack, OffersHalfTheIncomeOfTheTimeAllowed) {
    const int standard = 3600;
    const int bought = 8 * 3600;
    const struct {
        double away;
        bool isIdleTimeBought;
        int earning;  // seconds; 0: nothing is offered
    } cases[] = {{-60, false, 0},          {299, false, 0},       {300, false, 300},     {3600, false, 3600},
                 {86400, false, standard}, {86400, true, bought}, {1e9, false, standard}};
    for (const auto& [away, isIdleTimeBought, earning] : cases) {
        level.game.Set<IdleTimeOfferPurchased>(isIdleTimeBought);
        const auto earned = ReturnAfter(away);
        ASSERT_EQ(earned != nullptr, earning > 0) << away;
        EXPECT_EQ(level.game.Has<MissionSerializationTime>(), earning == 0);
        if (earned) {
            EXPECT_EQ(earned->coins, ToBigInteger(level.game.Get<SummaryIncome>().value * earning / 2))
                << away;
        }
    }
}

// No farm has a manager, and the player taps what is ready once a second.
TEST_F(WelcomeBack, PaysLessThanPlaying) {
    for (int number = 2; number < 5; ++number) {
        level.Building(number).Set<Opened>(true);
        level.Building(number).Replace<BuildingConfig>(20);
    }
    const BigInt before = level.Coins();
    for (int second = 0; second < 300; ++second) {
        for (const Entity building : level.game.Select<ProductReady>()) {
            building.Set<RequireGetProduct>(true);
        }
        level.Step(.05f, 20);
    }
    const double played = (level.Coins() - before).ToDouble();
    EXPECT_NEAR(ReturnAfter(300)->coins.ToDouble() / played, .5, .15);
}

TEST_F(WelcomeBack, LetsTimersPass) {
    const Entity offer = level.game.Create();
    offer.Add<GlobalTimer>(1000.f, 1200.f);
    const Entity boost = level.game.Create();
    boost.Add<Booster>("", 2.f, 1200.f, true);
    boost.Add<Timer>(1000.f, 1200.f);
    ReturnAfter(600);
    EXPECT_NEAR(offer.Get<GlobalTimer>().current, 400, 1);
    EXPECT_NEAR(boost.Get<Timer>().current, 400, 1);
    ReturnAfter(-3600);  // the clock was corrected
    EXPECT_NEAR(offer.Get<GlobalTimer>().current, 400, 1);
}

TEST_F(WelcomeBack, PaysOnceAndMultipliesForAVideoOrGems) {
    auto& welcome = level.Get<WelcomeBackController>();
    std::string clicked;
    welcome.rewardClicked.Subscribe(welcome.life,
                                    [&clicked](const auto& place, const auto& town, int level, auto) {
                                        clicked += place + " " + town + " " + std::to_string(level);
                                    });
    const auto earned = std::make_shared<UnclaimedIncome>();
    earned->coins = 18000;
    earned->goods = 10;
    const Entity besideTheChain = level.Building(3);
    besideTheChain.Set<Unique>(true);
    const struct {
        Promise<Deal> (WelcomeBackController::*claim)();
        int coins;
    } claims[] = {{&WelcomeBackController::GetBaseIncome, 18000},
                  {&WelcomeBackController::ProcessVideoReward, 36000},
                  {&WelcomeBackController::ProcessAnotherReward, 54000}};
    for (const auto& [claim, coins] : claims) {
        const BigInt before = level.Coins();
        besideTheChain.Replace<AccumulatedProduct>(BigInt());
        welcome.Offer(earned);
        EXPECT_TRUE((welcome.*claim)().Done());
        EXPECT_TRUE(welcome.GetBaseIncome().Done());
        EXPECT_EQ(level.Coins() - before, coins);
        EXPECT_EQ(level.Stock(besideTheChain), coins / 1800);
    }
    EXPECT_EQ(clicked, "WelcomeBackX2 Campaign 1");
}

}  // namespace
