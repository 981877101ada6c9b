#include "engine/core/Clock.h"

#include <gtest/gtest.h>

#include <string>

namespace {

class ClockTest : public testing::Test {
protected:
    void Say(const Promise<>& after, char what) {
        after.Then(life, [this, what] { said += what; });
    }

    std::string said;
    Clock clock;
    Lifetime life;
};

TEST_F(ClockTest, AWaitOfZeroSecondsEndsWithTheNextStep) {
    EXPECT_TRUE(clock.Frames(0).Done());
    const Promise<> real = clock.Real(0);
    const Promise<> game = clock.Game(0);
    EXPECT_TRUE(real.Pending() && game.Pending());
    clock.Step(0.01, 0);
    EXPECT_TRUE(real.Done() && game.Done());
}

TEST_F(ClockTest, EndsWaitsInTheOrderOfTheirMoments) {
    Say(clock.Real(2), 'd');
    Say(clock.Real(1), 'b');
    Say(clock.Real(1), 'c');
    Say(clock.Game(1), 'a');  // half a second
    Say(clock.Real(4), 'x');
    clock.Step(3, 2);
    EXPECT_EQ(said, "abcd");
}

TEST_F(ClockTest, NeverEndsAWaitInTheStepThatStartedIt) {
    clock.Real(1).Then(life, [this] { Say(clock.Real(1), 'a'); });
    clock.Step(3);
    EXPECT_EQ(said, "");
    clock.Step(1);
    EXPECT_EQ(said, "a");
}

TEST_F(ClockTest, IsNotLateBecauseOfRounding) {
    for (const int frames : {10, 30, 60, 144}) {
        const Promise<> second = clock.Real(1);
        for (int i = 1; i < frames; ++i) {
            clock.Step(1.0 / frames);
        }
        EXPECT_TRUE(second.Pending()) << frames;
        clock.Step(1.0 / frames);
        EXPECT_TRUE(second.Done()) << frames;
    }
}

TEST_F(ClockTest, CancelsItsWaitsWhenDestroyed) {
    Promise<> wait;
    {
        Clock another;
        wait = another.Real(1);
    }
    EndFrame();
    EXPECT_TRUE(wait.Cancelled());
}

}  // namespace
