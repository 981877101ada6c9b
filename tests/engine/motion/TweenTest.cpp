#include "engine/motion/Tween.h"
#include "engine/stage/Stage.h"

#include <gtest/gtest.h>

namespace {

class TweenTest : public testing::Test {
protected:
    TweenTest() : star(stage.OpenScene("Game", Stage::Load::Alone).ui.AddChild("star")) {}
    void Step(float seconds, float scale = 1) { stage.tweens.Step({seconds * scale, seconds}); }

    Stage stage;
    Object& star;
};

TEST_F(TweenTest, MovesFromWhereTheTargetStandsAndEndsByItself) {
    int ended = 0;
    Tween tween(MoveTo(star, {10, 0}, 1, Ease::Linear));
    tween.OnEnd([&] { ++ended; });
    const Promise<> finished = tween.Finished();
    star.place.position = {2, 0};
    Step(.5f);
    EXPECT_EQ(star.place.position, Vec2(6, 0));
    EXPECT_TRUE(finished.Pending());
    Step(7);
    EXPECT_TRUE(finished.Done());
    EXPECT_EQ(star.place.position, Vec2(10, 0));
    EXPECT_FALSE(tween.Running());
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, ATweenWithoutDurationEndsWithTheNextUpdate) {
    Tween tween(ScaleTo(star, {2, 2}, 0));
    EXPECT_EQ(star.scale, Vec2(1, 1));
    Step(0);
    EXPECT_EQ(star.scale, Vec2(2, 2));
    EXPECT_FALSE(tween.Running());
}

TEST_F(TweenTest, AKilledTweenStaysInPlaceAndDoesNotCallOnEnd) {
    int ended = 0;
    Tween tween(MoveTo(star, {10, 0}, 1, Ease::Linear));
    tween.OnEnd([&] { ++ended; });
    const Promise<> finished = tween.Finished();
    Step(.5f);
    KillTweens(star);
    Step(1);
    EXPECT_TRUE(finished.Cancelled());
    EXPECT_EQ(star.place.position, Vec2(5, 0));
    EXPECT_EQ(ended, 0);
}

TEST_F(TweenTest, EndsWithItsTarget) {
    Tween tween(MoveTo(star, {10, 0}, 1));
    Step(.5f);
    Destroy(star);
    stage.FreeDestroyed();
    Step(.5f);
    EXPECT_FALSE(tween.Running());
}

TEST_F(TweenTest, ASequenceGoesThroughItsStepsAndLoops) {
    int calls = 0;
    Tween tween = Tween::Sequence(star);
    tween.Then(MoveTo(star, {10, 0}, 1, Ease::Linear)).With(ScaleTo(star, {3, 3}, 1, Ease::Linear));
    tween.Wait(1).Call([&] { ++calls; }).Loops(2);
    Step(.5f);
    EXPECT_EQ(star.scale, Vec2(2, 2));
    Step(1);
    EXPECT_EQ(star.place.position, Vec2(10, 0));
    EXPECT_EQ(calls, 0);
    Step(1);  // into the second round
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(star.place.position, Vec2(5, 0));
    Step(9);
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(tween.Running());
}

TEST_F(TweenTest, BackAndForthReturnsToItsBeginning) {
    Tween tween(MoveTo(star, {10, 0}, 1, Ease::Linear));
    tween.Loops(2, Tween::Loop::BackAndForth);
    Step(1.25f);
    EXPECT_EQ(star.place.position, Vec2(7.5f, 0));
    Step(1);
    EXPECT_EQ(star.place.position, Vec2(0, 0));
}

TEST_F(TweenTest, ALoopStaysSmoothForDays) {
    Tween(MoveTo(star, {10, 0}, 1, Ease::Linear)).Loops(-1);
    Step(1'000'000);
    for (int i = 0; i < 10; ++i) {
        Step(.05f);
    }
    EXPECT_NEAR(star.place.position.x, 5, .01f);
}

TEST_F(TweenTest, RealTimeGoesOnWhileTheGameStands) {
    int calls = 0;
    Tween::Delay(star, 1, [&] { ++calls; });
    Tween::Delay(star, 1, [&] { calls += 10; }).InRealTime();
    Step(2, 0);
    EXPECT_EQ(calls, 10);
}

TEST_F(TweenTest, AStepMayKillItsOwnTween) {
    Tween tween = Tween::Sequence(star);
    int after = 0;
    tween.Call([&] { tween.Kill(); }).Call([&] { ++after; });
    Step(1);
    EXPECT_EQ(after, 0);
    tween = Tween::Sequence(star).Call([&] { tween.Kill(); });
    tween.Complete();
}

}  // namespace
