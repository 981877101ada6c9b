#include "Town.h"

#include "world/Infrastructure.h"

#include <gtest/gtest.h>

namespace {

TEST(Town, LivesWithoutAWindow) {
    play::Town town;
    const Entity farm = town.Game().Create();
    farm.Add<world::Opened>();
    farm.Add<world::Timer>(5.f, 10.f);
    town.Play(3);
    EXPECT_NEAR(farm.Get<world::Timer>().current, 2, .01);
    town.Play(3);
    EXPECT_FALSE(farm.Has<world::Timer>());
}

}  // namespace
