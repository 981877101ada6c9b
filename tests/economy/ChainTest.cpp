#include "Level.h"
#include "definitions/Valley.h"
#include "economy/BuildingParamController.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/ManagerAutoPriceInitializeSystem.h"
#include "economy/Places.h"
#include "world/Managers.h"

#include <gtest/gtest.h>

using namespace economy;
using namespace world;

namespace {

constexpr float frame = 1.f / 60;

void Give(Entity holder, int goods) { holder.Replace<AccumulatedProduct>(BigInt(goods)); }

TEST(ChainTest, CarriesGoodsFromTheFarmToTheBarn) {
    for (const bool passed : {true, false}) {
        Level level;
        level.Start(passed);
        level.Step(frame, 5);
        const Entity farm = level.Building(2);
        const Entity barn = level.Building(1);
        farm.Set<Opened>(true);
        farm.Set<Closed>(false);
        barn.Remove<WagonProductionConfig>();  // so that nothing recomputes the cart
        const Entity wagon = level.game.Select<Wagon>().First();
        wagon.Replace<Wagon>(5.f, 3.f, 3.f, BigInt(60));
        Give(farm, 100);
        barn.Set<RequireGetProduct>(true);
        level.Step(frame, 60 * 60);
        EXPECT_EQ(level.Stock(farm), 40);
        EXPECT_EQ(farm.Get<BuildingEarnedProduction>().value, 60) << "for quests";
        EXPECT_EQ(level.Stock(barn), passed ? 60 : 62);
        EXPECT_EQ(level.Stock(wagon), 0);
        EXPECT_TRUE(barn.Has<ProductReady>());
    }
}

TEST(ChainTest, BringsGoodsHomeWithoutARoad) {
    const definitions::Valley empty;
    Level level;
    level.Get<Places>() = Places(empty);
    level.Start();
    level.Step(frame, 5);
    const Entity barn = level.Building(1);
    barn.Remove<WagonProductionConfig>();
    level.game.Select<Wagon>().First().Replace<Wagon>(5.f, 3.f, 3.f, BigInt(60));
    for (const int number : {2, 4}) {  // the cart passes the closed one between them
        level.Building(number).Set<Opened>(true);
        level.Building(number).Set<Closed>(false);
        Give(level.Building(number), 25);
    }
    for (const int trips : {1, 2}) {
        barn.Set<ProductReady>(false);
        barn.Set<RequireGetProduct>(true);
        level.Step(frame, 60 * 12);
        EXPECT_EQ(level.Stock(barn), trips * 50);
        EXPECT_EQ(level.Stock(level.Building(2)) + level.Stock(level.Building(4)), 0);
        Give(level.Building(2), 25);
        Give(level.Building(4), 25);
    }
}

TEST(ChainTest, PassesNoFarmWhenTheBarnIsUpgradedMeanwhile) {
    Level level;
    level.Start();
    level.Step(frame, 5);
    const Entity barn = level.Building(1);
    for (const int number : {2, 3}) {
        level.Building(number).Set<Opened>(true);
        level.Building(number).Set<Closed>(false);
        Give(level.Building(number), 5);
    }
    barn.Set<RequireGetProduct>(true);
    for (int second = 0; second < 60; ++second) {
        barn.Replace<BuildingConfig>(second + 2);
        level.Step(frame, 60);
    }
    EXPECT_EQ(level.Stock(barn), 10);
}

TEST(ChainTest, LoadsTheTrainAtEveryLengthOfStep) {
    for (const float step : {frame, .25f, 1.f, 60.f}) {
        for (const int goods : {100, 12}) {
            Level level;
            level.Start();
            level.Step(frame, 5);
            const Entity train = level.Building(0);
            train.Replace<TrainBuilding>(30., 3.f);
            Give(level.Building(1), goods);
            train.Set<RequireGetProduct>(true);
            BigInt most;
            for (float time = 0; time < 4 + step * 2; time += step) {
                level.Step(step);
                most = std::max(most, level.Stock(train));
            }
            EXPECT_EQ(most, std::min(goods, 30)) << step;
            EXPECT_EQ(level.Stock(level.Building(1)), goods - std::min(goods, 30)) << step;
        }
    }
}

TEST(ChainTest, LetsATrainWithoutMuchToLoadStandForAMoment) {
    Level level;
    level.Start();
    level.Step(frame, 5);
    const Entity train = level.Building(0);
    Give(level.Building(1), 1);
    train.Set<RequireGetProduct>(true);
    level.Step(frame, 55);
    EXPECT_FALSE(train.Has<TrainStartAnimation>());
    level.Step(frame, 10);
    EXPECT_TRUE(train.Has<TrainStartAnimation>());
}

TEST(ChainTest, LosesNothingOnTheWay) {
    Level level;
    level.Start();
    level.Step(frame, 5);
    BigInt produced;
    Lifetime life;
    level.game.Select<AccumulatedProduct>().updated.Subscribe(life, [&](const Change& change) {
        const BigInt& before = change.Before<AccumulatedProduct>()->value;
        const BigInt& after = change.After<AccumulatedProduct>()->value;
        if (change.entity.Has<BusinessBuilding>() && after > before) {
            produced += after - before;
        }
    });
    const BigInt coins = level.Coins();
    for (const int number : {2, 3}) {
        const Entity farm = level.Building(number);
        farm.Replace<AccumulatedProduct>(BigInt());
        farm.Set<Opened>(true);
        farm.Set<Closed>(false);
        farm.Set<Automation>(true);
    }
    for (int second = 0; second < 600; ++second) {
        level.Building(0).Set<RequireGetProduct>(true);
        level.Building(1).Set<RequireGetProduct>(true);
        level.Step(frame, 60);
    }
    BigInt found = level.Coins() - coins;
    for (const Entity holder : level.game.Select<AccumulatedProduct>()) {
        found += holder.Get<AccumulatedProduct>().value;
    }
    EXPECT_GT(produced, 1000);
    EXPECT_GT(level.Coins() - coins, 500);
    EXPECT_NEAR((found - produced).ToDouble(), 0, 20);
}

// Opens the town's buildings, or only the first farms, and gives them managers.
void Automate(Level& level, int farms, int chain, int count = 100) {
    for (int number = 0; number < 2 + count && level.Building(number).Alive(); ++number) {
        const Entity building = level.Building(number);
        building.Replace<BuildingConfig>(number < 2 ? chain : farms);
        building.Set<Opened>(true);
        building.Set<Closed>(false);
        building.Set<Automation>(true);
    }
}

TEST(ChainTest, EarnsAsMuchAsSummaryIncomeSays) {
    const struct {
        const char* town;
        int farms;  // their levels
        int chain;
    } cases[] = {
        {"1", 1, 100},     // the farms are the slowest
        {"1", 40, 60},     // the cart
        {"6", 100, 130},   // the train
        {"5", 1000, 900},  // the cart, with loads too large for a double to hold exactly
    };
    for (const auto& [town, farms, chain] : cases) {
        Level level;
        level.profile.location = town;
        level.Start();
        Automate(level, farms, chain);
        level.Step(.05f, 20 * 60);
        const double before = level.Coins().ToDouble();
        level.Step(.05f, 20 * 600);
        const double earned = level.Coins().ToDouble() - before;
        EXPECT_NEAR(level.game.Get<SummaryIncome>().value * 600 / earned, 1, .1) << town << ": " << farms;
    }
}

TEST(ChainTest, SendsNoTrainForAFewLeftoverGoods) {
    const struct {
        const char* town;
        int farms;
        int barn;
        int train;
    } cases[] = {{"2", 100, 100, 100}, {"2", 1000, 500, 600}, {"5", 1000, 1200, 1300}};
    for (const auto& [town, farms, barn, train] : cases) {
        Level level;
        level.profile.location = town;
        level.Start();
        Automate(level, farms, barn);
        level.Building(0).Replace<BuildingConfig>(train);
        for (int i = 0; i < 14'000; ++i) {  // on a device, no frame is as long as the one before
            level.Step(1 / 61.f + .003f * static_cast<float>(i * 7 % 11));
        }
        std::vector<double> loads;
        for (const auto& coins : level.finance.granted) {
            loads.push_back(definitions::AmountOf(*coins));
        }
        ASSERT_FALSE(loads.empty());
        EXPECT_GT(std::ranges::min(loads), std::ranges::max(loads) * .05) << town << ": " << train;
    }
}

TEST(ChainTest, FillsTheBarnsGaugeWhileTheCartIsAway) {
    const struct {
        const char* town;
        int farms;
    } cases[] = {{"1", 1}, {"1", 2}, {"1", 100}, {"6", 100}};
    for (const auto& [town, farms] : cases) {
        Level level;
        level.profile.location = town;
        level.Start();
        Automate(level, 1, 60, farms);
        const Entity barn = level.Building(1);
        float gauge = 1;
        for (int i = 0; i < 60 * 60; ++i) {
            level.Step(frame);
            if (barn.Has<ProductionInProgress>()) {
                const auto& [left, all] = barn.Get<Timer>();
                gauge = 1 - left / all;
            } else {
                EXPECT_GT(gauge, .9f) << town << ": " << farms;
            }
        }
    }
}

TEST(BuildingsTest, SellNoLevelAboveTheHighest) {
    Level level;
    level.profile.location = "5";  // where the highest level lies in the middle of a step
    level.game.Replace<SoftCurrency>(BigInt(1e100));
    level.game.Replace<CurrentUpgradeMode>(definitions::UpgradeMode::Max);
    level.Start();
    const Entity barn = level.Building(1);
    barn.Replace<BuildingConfig>(1990);
    level.Step(frame);
    auto& shop = level.Get<BuildingsUpgradeController>();
    shop.BuyUpgrade(barn);
    EXPECT_EQ(barn.Get<BuildingConfig>().upgradeCount, barn.Get<BuildingMaxLevel>().value);
    EXPECT_EQ(shop.BuyUpgrade(barn).Value(), Deal::Refused);
}

TEST(BuildingsTest, SellLevelsUpToWhatThePlayerCanPay) {
    Level level;
    level.Start();
    const Entity farm = level.Building(2);
    level.Step(frame, 2);
    auto& shop = level.Get<BuildingsUpgradeController>();
    shop.OpenBuilding(farm);
    EXPECT_TRUE(farm.Has<Opened>());
    EXPECT_EQ(level.profile.saves, 1);

    level.game.Replace<CurrentUpgradeMode>(definitions::UpgradeMode::Max);
    const struct {
        int coins;
        int level;
        int left;
    } cases[] = {{156, 9, 26}, {157, 10, 0}};  // the next step begins at 10
    for (const auto& [coins, target, left] : cases) {
        farm.Replace<BuildingConfig>(1);
        level.game.Replace<SoftCurrency>(BigInt(coins));
        level.Step(0);
        EXPECT_EQ(farm.Get<BuildingUpgradePrice>().targetLevel, target) << coins;
        shop.BuyUpgrade(farm);
        EXPECT_EQ(farm.Get<BuildingConfig>().upgradeCount, target);
        EXPECT_EQ(level.Coins(), left);
    }
    const BigInt before = level.Coins();
    EXPECT_EQ(shop.BuyUpgrade(farm).Value(), Deal::Refused);  // nothing is left to pay with
    EXPECT_EQ(farm.Get<BuildingConfig>().upgradeCount, 10);
    EXPECT_EQ(level.Coins(), before);
}

TEST(BuildingsTest, EarnAndCostMoreInLaterTowns) {
    Level level;
    level.profile.location = "6";
    level.Start();
    level.Step(frame, 2);
    level.Get<ManagerAutoPriceInitializeSystem>().InitializeAfterSystemsUpdated();
    const Entity farm = level.Building(3);
    const auto& model = *farm.Get<BuildingDefinition>().model;
    const auto coins = [](const definitions::Price& price) {
        return dynamic_cast<const definitions::SoftCurrencyPrice&>(*price).amount;
    };
    EXPECT_EQ(model.levelMultiplier, 50);
    EXPECT_DOUBLE_EQ(farm.Get<BusinessBuilding>().income, 50 * model.firstIncomePerSec);
    EXPECT_DOUBLE_EQ(coins(farm.Get<BuildingPurchasePrice>().price), 50 * coins(model.priceOpen));
    EXPECT_DOUBLE_EQ(farm.Get<ManagerAutomationLevelPrice>().value, 50 * model.startPriceAutoManager);
}

TEST(BuildingsTest, BringPiesForTheirStars) {
    for (const bool isEvent : {false, true}) {
        Level level;
        level.game.Set<UseEventPieCurrency>(isEvent);
        level.Start();
        level.Step(frame, 2);
        auto& shop = level.Get<BuildingsUpgradeController>();
        shop.OpenBuilding(level.Building(2));
        level.Step(frame);
        shop.AddUpgrades(level.Building(2), 60);
        std::string given;
        for (const definitions::Reward& pies : level.finance.granted) {
            given += pies->ToString() + " ";
        }
        EXPECT_EQ(given, isEvent ? "EventPieCurrencyReward 6 EventPieCurrencyReward 12 "
                                 : "PieCurrencyReward 6 PieCurrencyReward 12 ");
    }
}

TEST(BuildingsTest, EarnByTheirFormula) {
    definitions::BusinessBuildingModel farm;
    farm.stepSpecs = {{{1, 10}, 1, 1, {}}, {{10, 24}, 2, 1, {}}, {{25, 49}, 3, 1, {}}};
    farm.incomeFormula = definitions::IncomeFormulaType::Quindle;
    const struct {
        int level;
        double income;
    } cases[] = {{10, 40}, {11, 132}, {25, 1200}};
    for (const auto& [level, income] : cases) {
        EXPECT_DOUBLE_EQ(BuildingParamController::CalculateIncome(farm, level, 4), income);
    }
}

TEST(ManagersTest, MultiplyTheIncomeOfTheirBuilding) {
    Level level;
    level.Start();
    level.Step(frame, 3);
    const Entity farm = level.Building(2);
    const float before = farm.Get<ManagerMultiplierIncome>().currentValue;
    const double income = farm.Get<BusinessBuilding>().income;
    GetManagerEntity(level.game, "Milk_Manager").Replace<CountCards>(1);
    Manager animal = GetManagerEntity(level.game, "Milk_Animal").Get<Manager>();
    animal.level = 2;
    GetManagerEntity(level.game, "Milk_Animal").Replace<Manager>(animal);
    level.Step(frame, 3);
    EXPECT_TRUE(GetManagerEntity(level.game, "Milk_Manager").Has<New>());
    EXPECT_EQ(level.game.Get<CollectedManagersUpgrades>().value, 1);
    const float after = farm.Get<ManagerMultiplierIncome>().currentValue;
    EXPECT_EQ(before, 1);
    EXPECT_GT(after, 1);
    EXPECT_NEAR(farm.Get<BusinessBuilding>().income, income * after, income * after * 1e-6);
}

}  // namespace
