#include "Night.h"
#include "foundation/ScientificNotation.h"
#include "shelter/ShelterController.h"
#include "shelter/ShelterRunner.h"

#include <ctime>

using namespace shelter;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

class NightTest : public ShelterTest {};

TEST_F(NightTest, SellsLevelsWithinAStage) {
    const struct {
        int level;
        ShopBuyMode mode;
        double money;
        int bought;
        double left;
    } purchases[] = {
        {7, ShopBuyMode::Max, 10000, 3, 5901.6},  // a stage ends at 10
        {7, ShopBuyMode::X10, 10000, 3, 5901.6}, {7, ShopBuyMode::X1, 10000, 1, 9055.1},
        {1, ShopBuyMode::X10, 6, 1, 0},          {1, ShopBuyMode::Max, 5.9, 0, 5.9},
        {100, ShopBuyMode::Max, 1e12, 0, 1e12},
    };
    Night& night = Visit();
    auto& shop = night.Get<UnitShopController>();
    for (const auto& [level, mode, money, bought, left] : purchases) {
        night.Tomato().SetLevel(level);
        night.Get<EconomyController>().SetMoney(money);
        shop.SetBuyMode(mode);
        EXPECT_EQ(shop.BuyUnitLevels(night.Tomato()), bought) << level;
        EXPECT_EQ(night.Tomato().Level(), level + bought);
        EXPECT_NEAR(night.Money(), left, .05) << level;
    }
}

TEST_F(NightTest, CalculatesThePriceAndDamageOfSeveralLevels) {
    Unit& tomato = Visit().Tomato();
    tomato.SetLevel(7);
    EXPECT_EQ(foundation::ToShortString(tomato.CalculateDamage(10) - tomato.Damage()), "8");
    EXPECT_EQ(foundation::ToShortString(tomato.CalculatePriceForLevelsRange(7, 10)), "4098");
    tomato.SetLevel(10);
    EXPECT_NEAR(tomato.Damage(), 50.4, .05);
}

TEST_F(NightTest, PaysForAllDamageWhenTheDefendersStop) {
    for (const int framesPerSecond : {30, 60}) {
        Night& night = Visit();
        night.Get<UnitsController>().AddDamageMultiplicationDuration(100, 5);
        ASSERT_EQ(night.Get<UnitsController>().TotalDamage(), 10);
        const double before = night.Money();
        night.Play(4.9, framesPerSecond);
        EXPECT_EQ(night.Money(), before);
        night.Play(.2, framesPerSecond);
        const double paid = night.Money();
        EXPECT_NEAR(paid - before, 80, 1.6) << framesPerSecond;
        night.Play(7.8, framesPerSecond);
        EXPECT_EQ(night.Money(), paid);
        night.Play(.2, framesPerSecond);
        EXPECT_NEAR(night.Money() - paid, 80, 1.6) << "the next payment";
    }
}

TEST_F(NightTest, DamageLeftOverFromAWaveStrikesTheNext) {
    auto& waves = Visit().Get<WavesController>();
    waves.ReceiveDamage(std::numeric_limits<double>::infinity());
    waves.ReceiveDamage(30);
    EXPECT_EQ(waves.Index(), 1);
    EXPECT_EQ(waves.HitPoints(), waves.MaxHitPoints());
    waves.ReceiveDamage(waves.HitPoints() + 100);
    EXPECT_EQ(waves.Index(), 2);
    EXPECT_NEAR(waves.HitPoints(), waves.MaxHitPoints() - 100, 1e-9);
}

// With the defenders' prices and damage as they are in the data, and without a video.
TEST_F(NightTest, ThePlayerNeverWaitsLongForAPurchase) {
    Night& night = Visit();
    std::deque<Unit>& units = night.Get<UnitsController>().Units();
    double longestWait = 0;
    double waited = 0;
    for (int second = 0; second < 1800; second += 2) {
        night.Play(2, 10);
        Unit* best = nullptr;  // the one that pays off soonest
        const auto gain = [](const Unit& unit) {
            return (unit.CalculateDamage(unit.Level() + 1) - unit.Damage()) / unit.LevelPrice();
        };
        for (Unit& unit : units) {
            const bool sells = !unit.IsMaxed() && unit.LevelPrice() <= night.Money();
            best = sells && (!best || gain(unit) > gain(*best)) ? &unit : best;
        }
        waited = best ? 0 : waited + 2;
        longestWait = std::max(longestWait, waited);
        if (best) {
            night.Get<UnitShopController>().BuyUnitLevels(*best, 1);
        }
    }
    EXPECT_LE(longestWait, 30);
    EXPECT_GE(std::ranges::count_if(units, &Unit::IsBought), 5);
    EXPECT_GE(night.Get<WavesController>().Index(), 18);
}

TEST_F(NightTest, SimulatesAnHourInASecond) {
#ifdef NDEBUG
    constexpr int secondsAllowed = 1;
#else
    constexpr int secondsAllowed = 10;  // the sanitizers take their time
#endif
    Night& night = Visit();
    const std::clock_t start = std::clock();
    for (int minute = 0; minute < 60; ++minute) {
        night.Play(60);
        night.BuyAll();
    }
    EXPECT_LT(std::clock() - start, secondsAllowed * CLOCKS_PER_SEC);
    EXPECT_GT(night.Get<WavesController>().Index(), 10);

    const auto& played = night.groups.played;
    ASSERT_GT(played.size(), 440);
    for (std::size_t i = 1; i < played.size(); ++i) {
        ASSERT_EQ(played[i].size(), 2);
        EXPECT_NE(played[i][0], played[i][1]);
        EXPECT_THAT(played[i - 1], Not(Contains(testing::AnyOf(played[i][0], played[i][1]))));
    }
}

TEST_F(NightTest, FirstNightIsEasierAndNotSaved) {
    Night& first = Visit(Night::Which::First);
    EXPECT_EQ(first.Get<WavesController>().HitPoints(), 45);
    EXPECT_EQ(first.Get<WavesController>().HitPointsPercentage(), 1.5);
    EXPECT_EQ(first.Get<UnitsController>().TotalDamage(), 8);
    EXPECT_EQ(first.Get<UnitsController>().Find("unit_2")->LevelPrice(), 20);

    first.Play(1);
    EXPECT_THAT(first.groups.played, testing::IsEmpty()) << "the player hasn't touched the screen yet";
    first.Get<ShelterRunner>().isRunning = true;
    std::vector<int> exits;
    Lifetime life;
    first.Get<ShelterController>().presentationCompleted.Subscribe(
        life, [&] { exits.push_back(first.Get<WavesController>().Index()); });
    while (exits.size() < 2) {
        first.Play(8);
        first.BuyAll();
    }
    EXPECT_THAT(exits, ElementsAre(5, 6));
    first.Close();
    first.storage.miniGameRequirePresentation = false;
    first.Saving().Serialize(true);
    EXPECT_THAT(first.Saved(), Not(HasSubstr("ShelterMiniGameState")));

    Night& second = Visit();
    EXPECT_EQ(second.Get<UnitsController>().TotalDamage(), 2);
    EXPECT_EQ(second.Get<WavesController>().HitPoints(), 30);
    EXPECT_EQ(second.Money(), 0);
}

}  // namespace
