#include "../ui/HudStage.h"
#include "engine/stage/Button.h"
#include "tutorial/LockScreenView.h"

#include <gmock/gmock.h>

namespace {

class LockScreenTest : public testing::Test, protected HudStage {
protected:
    LockScreenTest() {
        for (Button* button : {&left, &right}) {
            button->clicked.Subscribe(button->life, [this, button] { heard += button == &left ? 'l' : 'r'; });
        }
    }

    Button& Add(std::string_view rect) {
        return *views.Instantiate("Button", ui, {{"rect", std::string(rect)}}).Find<Button>();
    }
    std::string Tap() {  // both, and both rims
        loop.Step(0);
        heard.clear();
        for (const float x : {100.f, 205.f, 300.f, 380.f}) {
            loop.TapAt({x, 860});
        }
        return heard;
    }

    std::string heard;
    Button& left = Add("50,60,150,80");
    Button& right = Add("210,60,180,80");
    tutorial::LockScreenView& lock = Show<tutorial::LockScreenView>("LockScreen");
};

TEST_F(LockScreenTest, OnlyTheTargetCanBeTapped) {
    EXPECT_EQ(Tap(), "lrr");
    lock.Lock();
    EXPECT_EQ(Tap(), "");
    lock.Lock(right);
    EXPECT_EQ(Tap(), "rr");
    right.SetInteractable(false);
    EXPECT_EQ(Tap(), "");
    Destroy(right.Owner());
    EXPECT_EQ(Tap(), "");
    lock.Unlock();
    EXPECT_EQ(Tap(), "l");
}

// Taps on a whole grid, also after the button is mirrored and moved, and the window changes its shape.
TEST_F(LockScreenTest, TheHoleFollowsTheTarget) {
    lock.Lock(right);
    const auto check = [this] {
        loop.Step(0);
        loop.Step(0);
        const Vec2 screen = loop.cameras.ui.screen;
        const Rect target =
            Bounds(loop.cameras.ui.ToScreen() * right.Owner().ToRoot(), right.Owner().Bounds());
        for (float x = 0; x < screen.x; x += screen.x / 20) {
            for (float y = 0; y < screen.y; y += screen.y / 20) {
                heard.clear();
                loop.TapAt({x, y});
                const bool isOver = x > target.x && x < target.x + target.width && y > target.y &&
                                    y < target.y + target.height;
                EXPECT_EQ(heard, isOver ? "r" : "") << x << " " << y;
            }
        }
    };
    check();
    right.Owner().scale.x = -1;
    right.Owner().place.position.y -= 300;
    check();
    loop.SetScreen({720, 960});
    check();
}

TEST_F(LockScreenTest, ItGivesWayWhenTheTargetCannotBeTapped) {
    lock.Lock(right);
    right.SetInteractable(false);
    Wait(4);
    EXPECT_EQ(Tap(), "");
    Wait(1.5f);
    EXPECT_EQ(Tap(), "l");
    right.SetInteractable(true);
    Wait(.1f);
    EXPECT_EQ(Tap(), "rr");
}

TEST_F(LockScreenTest, ItGivesWayToItsUnlockers) {
    lock.AddUnlocker(right);
    lock.AddUnlocker(right);
    lock.Lock();
    EXPECT_EQ(Tap(), "lrr");
    lock.RemoveUnlocker(right);
    EXPECT_EQ(Tap(), "");
    lock.AddUnlocker(left);
    Destroy(left.Owner());
    lock.Lock();
    EXPECT_EQ(Tap(), "");
}

}  // namespace
