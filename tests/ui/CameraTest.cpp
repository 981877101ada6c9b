#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Sight.h"
#include "engine/stage/Touch.h"
#include "ui/CameraMove.h"
#include "ui/CameraZoom.h"

#include <gmock/gmock.h>

namespace {

using ui::CameraMove;
using ui::CameraZoom;

constexpr float frame = 1 / 60.f;

class CameraMoveTest : public testing::Test {
protected:
    CameraMoveTest() {
        cameras.SetScreen({540, 960});
        move.SetBounds(Rect::Between({-8, -28.5f}, {8, 14}));
        move.SetActive(true);
        move.changeMoveState.Subscribe(life, [this](bool moved) { states.push_back(moved); });
    }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            move.OnLateTick(frame);
            touch.EndFrame(frame);
        }
    }
    void Drag(Vec2 by, int frames) {
        touch.Down(0, {270, 480}, sight);
        for (int i = 1; i <= frames; ++i) {
            touch.Move(0, Vec2{270, 480} + by * (static_cast<float>(i) / static_cast<float>(frames)));
            Frames(1);
        }
        touch.Up(0, sight);
        Frames(1);
    }
    Vec2 At() const { return cameras.world.position; }

    Cameras cameras;
    Touch touch;
    Sight sight;
    CameraMove move{cameras, touch};
    std::vector<bool> states;
    Lifetime life;
};

TEST_F(CameraMoveTest, BringIntoViewMovesNoFurtherThanNeeded) {
    move.TargetByPosition({0, -5}, 0);
    const struct {
        float place;
        float position;
    } cases[] = {{-5, -5}, {-13, -5}, {-18, -7.68f}, {-8, -7.68f}, {6, -1.42f}, {14, -.22f}};
    for (const auto& [place, position] : cases) {
        ui::BringIntoView(life, move, {3, place}, .1f);
        Frames(10);
        EXPECT_NEAR(At().y, position, .01f) << place;
        EXPECT_TRUE(move.Sees({3, place}));
    }
}

TEST_F(CameraMoveTest, LookAtEndsQuietlyWhenTheCameraIsSentElsewhere) {
    LogCapture log;
    const Promise<> looked = ui::LookAt(life, move, {0, -20}, 1);
    Frames(10);
    ui::LookAt(*std::make_unique<Lifetime>(), move, {0, -10}, 1);  // whose caller is gone before it arrives
    move.TargetByPosition({0, 0}, 0);
    EndFrame();
    EXPECT_TRUE(looked.Done());
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}

TEST_F(CameraMoveTest, TheValleyFollowsTheFingerAndRunsOn) {
    Frames(1);
    EXPECT_NEAR(At().y, -.22f, .01f);
    Drag({0, 270}, 10);
    const float lifted = At().y;
    EXPECT_NEAR(lifted, -.22f - 8, 1);
    Frames(120);
    EXPECT_LT(At().y, lifted - 1);
    EXPECT_EQ(states, (std::vector{true, false}));
    Drag({0, 400}, 3);
    Frames(120);
    EXPECT_NEAR(At().y, -14.28f, .01f);
}

TEST_F(CameraMoveTest, TheWheelMovesTheCamera) {
    touch.Wheel({270, 480}, -1, sight);
    Frames(60);
    EXPECT_LT(At().y, -1.5f);
}

TEST_F(CameraMoveTest, DoesNotMoveWithTwoFingersOrWhileInactive) {
    Frames(1);
    const Vec2 start = At();
    touch.Down(1, {100, 100}, sight);
    Drag({0, 200}, 5);
    EXPECT_EQ(At(), start);
    touch.Up(1, sight);
    Frames(1);
    move.SetActive(false);
    Drag({0, 200}, 5);
    EXPECT_EQ(At(), start);
}

TEST_F(CameraMoveTest, TargetByPositionIgnoresFingersUntilItArrives) {
    const Promise<> first = move.TargetByPosition({0, -10}, .5f);
    Frames(10);
    const Promise<> second = move.TargetByPosition({0, -5}, .5f);
    EXPECT_TRUE(first.Failed());
    touch.Down(0, {270, 480}, sight);
    touch.Move(0, {270, 900});
    Frames(31);
    EXPECT_TRUE(second.Done());
    EXPECT_EQ(At(), Vec2(0, -5));
    EXPECT_EQ(states, (std::vector{true, false}));
    move.TargetByPosition({3, -100}, 0);
    EXPECT_NEAR(At().y, -14.28f, .01f);
    EXPECT_EQ(At().x, 0);
}

TEST_F(CameraMoveTest, ReturnGoesBackUnlessThePlayerHasDragged) {
    Frames(1);
    const Vec2 home = At();
    move.Visit({0, -10}, .1f);
    Frames(20);
    move.Visit({0, -5}, .1f);
    Frames(20);
    move.Return(.2f);
    Frames(5);
    move.Visit({0, -8}, .1f);  // on its way back
    Frames(20);
    move.Return(.2f);
    Frames(20);
    EXPECT_EQ(At(), home);

    move.TargetByPosition({0, -6}, 1);
    Frames(5);
    move.Visit({0, -10}, .1f);  // before it has arrived
    Frames(20);
    move.Return(.2f);
    Frames(20);
    EXPECT_EQ(At(), Vec2(0, -6));

    for (const bool isReturning : {false, true}) {
        move.Visit({0, -10}, 0);
        const Promise<> back = isReturning ? move.Return(1) : Promise<>();
        Frames(5);
        Drag({0, 100}, 10);
        EXPECT_TRUE(back.Done());
        Frames(60);
        const Vec2 chosen = At();
        EXPECT_LT(chosen.y, -10);
        move.Return(.1f);
        Frames(20);
        EXPECT_EQ(At(), chosen);
    }
}

TEST(CameraZoomTest, KeepsItsLimitsAndReturnsToTheDefault) {
    Cameras cameras;
    cameras.SetScreen({540, 960});
    Touch touch;
    CameraZoom zoom(cameras, touch);
    EXPECT_EQ(cameras.world.halfWidth, 8);
    zoom.SetTargetZoom(3, .5f);
    EXPECT_EQ(zoom.TargetZoom(), 5);
    zoom.OnLateTick(.6f);
    EXPECT_EQ(cameras.world.halfWidth, 5);
    EXPECT_FALSE(zoom.IsTweening());

    zoom.ChangeMaxZoomValue(16);
    zoom.SetCinematicZoom(0);
    EXPECT_EQ(zoom.CurrentZoom(), 16);
    zoom.SetDefaultZoom(0);
    zoom.SetTargetZoom(16, 0);
    EXPECT_EQ(zoom.CurrentZoom(), 12);
}

}  // namespace
