#include "Level.h"

#include <gtest/gtest.h>

using namespace economy;
using namespace world;

namespace {

TEST(TotalsTest, CountEarnedAndSpentMoney) {
    Level level;
    level.game.Replace<SoftCurrency>(BigInt(100));
    level.game.Replace<PieCurrency>(3.5);
    const Entity train = level.game.Create();
    train.Add<BuildingNumber>(0);
    train.Add<BuildingConfig>(1);
    train.Add<AccumulatedProduct>(BigInt(30));  // which it pays when the level begins
    level.Start();
    for (const int balance : {250, 250, 40}) {
        level.game.Replace<SoftCurrency>(BigInt(balance));
    }
    for (const double balance : {3.5, 5.5, 5.}) {
        level.game.Replace<PieCurrency>(balance);
    }
    EXPECT_EQ(level.game.Get<EarnedSoft>().value, 150);
    EXPECT_EQ(level.game.Get<SpentSoft>().value, 210);
    EXPECT_EQ(level.game.Get<EarnedPie>().value, 2);
    EXPECT_EQ(level.game.Get<SpentPie>().value, .5);
}

}  // namespace
