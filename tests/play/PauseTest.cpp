#include "Town.h"
#include "towns/ChangeLevelController.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"

#include <gtest/gtest.h>

namespace {

class PauseTest : public testing::Test {
protected:
    // Whether the world goes on.
    bool Lives() {
        const Entity waiting = town.Game().Create();
        waiting.Add<world::Opened>();
        waiting.Add<world::Timer>(100.f, 100.f);
        town.Play(1);
        const bool lives = waiting.Get<world::Timer>().current < 100;
        waiting.Destroy();
        return lives;
    }

    play::Town town;
};

TEST_F(PauseTest, TheWorldStandsStillWhileThePlayerIsAway) {
    town.engine.loop.paused.Raise(true);
    EXPECT_FALSE(Lives());
    town.engine.loop.paused.Raise(false);
    town.Play(.2);
    EXPECT_TRUE(Lives());
}

// Something that must not be interrupted may have begun meanwhile.
TEST_F(PauseTest, APauseThatHasBegunAlwaysEnds) {
    town.engine.loop.paused.Raise(true);
    town.Game().Set<world::SwitchingLevel>(true);
    town.engine.loop.paused.Raise(false);
    town.Play(.2);
    EXPECT_TRUE(Lives());
    town.engine.loop.paused.Raise(true);
    EXPECT_TRUE(Lives());
}

TEST_F(PauseTest, APauseDuringAChangeOfTownsIsIgnored) {
    town.Get<towns::ChangeLevelController>().StartNewLevel(2);
    for (int i = 0; i < 20; ++i) {
        town.Minimise(1);
        town.Play(.1);
    }
    EXPECT_TRUE(town.ToFarm());
    EXPECT_TRUE(Lives());
}

}  // namespace
