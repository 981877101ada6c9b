#include "Level.h"
#include "definitions/Boosters.h"
#include "definitions/Rewards.h"
#include "economy/IncomeBoostController.h"
#include "world/Boosters.h"

#include <gtest/gtest.h>

using namespace economy;
using namespace world;

namespace {

TEST(BoostersTest, AreCombinedIntoOneMultiplier) {
    struct Boost {
        float value;
        bool isMultiply;
    };
    const struct {
        std::vector<Boost> boosts;
        float multiplier;
    } cases[] = {{{}, 1}, {{{.5f, false}}, 1}, {{{2, false}, {3, false}}, 5}, {{{2, false}, {3, true}}, 6}};
    for (const auto& [boosts, multiplier] : cases) {
        Level level;
        for (const auto& [value, isMultiply] : boosts) {
            const Entity booster = level.game.Create();
            booster.Add<Booster>("", value, 60.f, isMultiply);
            booster.Add<Timer>(60.f, 60.f);
        }
        level.game.Create().Add<Booster>("", 7.f, 60.f, true);  // isn't running
        level.Start();
        EXPECT_EQ(level.game.Get<BoosterMultiplier>().value, multiplier);
        level.Step(60);
        EXPECT_EQ(level.game.Get<BoosterMultiplier>().value, 1);
    }
}

TEST(BoostersTest, RaiseTheIncomeByATierForEachVideo) {
    Level level;
    level.Start();
    auto& boost = level.Get<IncomeBoostController>();
    boost.Initialize();
    const struct {
        const char* place;
        float multiplier;
    } videos[] = {
        {"AdIncomeBooster_X2", 2},
        {"AdIncomeBooster_X4", 4},
        {"AdIncomeBooster_X8", 8},
        {"AdIncomeBooster_X8", 8},
    };
    const Entity booster = level.game.Select<Booster>().First();
    for (const auto& [place, multiplier] : videos) {
        EXPECT_EQ(boost.AdBoosterAdsId(), place);
        EXPECT_TRUE(boost.ShowIncomeBoosterAd().Done());
        const auto& reward = dynamic_cast<const definitions::BoosterReward&>(*level.finance.granted.back());
        EXPECT_EQ(reward.boosterModel->multiplier, multiplier);
        EXPECT_EQ(reward.ViewId(), booster.Get<Booster>().viewId);
        booster.Replace<Timer>(60.f, 60.f);
    }
    level.Step(60);
    boost.Initialize();
    EXPECT_EQ(boost.AdBoosterAdsId(), videos[0].place);
}

}  // namespace
