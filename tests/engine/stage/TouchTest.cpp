#include "Plate.h"
#include "engine/stage/Button.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Layout.h"
#include "engine/stage/ModalShade.h"
#include "engine/stage/ScrollView.h"
#include "engine/stage/Sight.h"
#include "engine/stage/Stage.h"
#include "engine/stage/UIExtensions.h"
#include "engine/stage/WindowView.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

class TouchTest : public testing::Test {
protected:
    TouchTest() : scene(stage.OpenScene("Game", Stage::Load::Alone)) {
        cameras.SetScreen({540, 960});
        stage.frontChanges.Subscribe(life, [this](bool isNew) { touch.FrontChanges(isNew); });
    }

    Object& Add(Object& parent, Vec2 position, Vec2 size, int* counter = nullptr) {
        Object& object = parent.AddChild("plate");
        object.place.position = position;
        object.place.size = size;
        object.Add<Plate>();
        if (counter) {
            Button& button = object.Add<Button>();
            button.clicked.Subscribe(button.life, [counter] { ++*counter; });
        }
        return object;
    }

    void Frame(float seconds = .02f) {
        stage.Update(seconds);
        Layout layout({});
        layout.Arrange(scene.world, {});
        layout.Arrange(scene.ui, {-270, -480, 540, 960});
        layout.Arrange(scene.overlay, {-270, -480, 540, 960});
        if (layout.ChangedSizes()) {
            stage.LayoutDone();
        }
        sight.Look(stage, cameras);
        touch.EndFrame(seconds);
    }

    void Tap(Vec2 at, Vec2 lifted) {
        Frame();
        touch.Down(0, at, sight);
        touch.Move(0, lifted);
        Frame();
        touch.Up(0, sight);
        Frame();
    }
    void Tap(Vec2 at) { Tap(at, at); }

    Stage stage;
    Scene& scene;
    Cameras cameras;
    Sight sight;
    Touch touch;
    int clicks = 0;
    Lifetime life;
};

TEST_F(TouchTest, ACameraThatIsOffStopsNoTaps) {
    Add(scene.ui, {}, {100, 100}, &clicks);
    Add(scene.overlay, {}, {540, 960});
    Tap({270, 480});
    EXPECT_EQ(clicks, 0);
    cameras.overlay.on = false;
    Tap({270, 480});
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, ATapReachesWhatTheEyeSees) {
    int covered = 0;
    Object& below = Add(scene.ui, {0, 0}, {100, 100}, &covered);
    Object& above = Add(scene.ui, {40, 0}, {50, 50}, &clicks);
    above.scale = {-2, 1};  // mirrored, and twice as wide
    Tap({270 - 5, 480});
    EXPECT_EQ(clicks, 1);
    Tap({270 - 20, 480});
    EXPECT_EQ(covered, 1);
    Tap({270 - 5, 480}, {270 + 200, 480});  // the finger slips off
    EXPECT_EQ(clicks, 1);
    below.SetLast();
    Tap({270 + 5, 480});
    EXPECT_EQ(covered, 2);
    below.Find<Button>()->SetInteractable(false);
    Tap({270 + 5, 480});
    EXPECT_EQ(covered + clicks, 3);  // a grey button keeps the tap from what is behind it
}

TEST_F(TouchTest, AFingerMayMoveToAnotherPartOfItsButton) {
    Object& card = Add(scene.ui, {}, {100, 100}, &clicks);
    Add(card, {0, 20}, {60, 40});
    Tap({270, 480 + 1}, {270, 480 - 1});
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, AFingerThatRestsKeepsItsButton) {
    Object& button = Add(scene.world, {}, {4, 4}, &clicks);
    Object& window = Add(scene.ui, {}, {540, 960});
    const struct {
        const char* meanwhile;
        std::function<void()> happens;
        int clicks;
    } cases[] = {
        {"it shrinks", [] {}, 1},
        {"the view flies",
         [&] {
             cameras.world.position = {0, 9};
         },
         2},
        {"something stands there now",
         [&] {
             Add(scene.world, {0, 9}, {9, 9});
         },
         3},
        {"a window opens over it", [&] { window.SetActive(true); }, 3},
    };
    for (const auto& [meanwhile, happens, expected] : cases) {
        window.SetActive(false);
        cameras.world.position = {};
        for (int i = 0; i < 30; ++i) {
            Frame();  // it springs back
        }
        touch.Down(0, cameras.world.ToScreen() * Vec2{1.98f, 0}, sight);
        happens();
        for (int i = 0; i < 6; ++i) {
            Frame();
        }
        EXPECT_LT(button.pose.scale.x, 1);
        touch.Up(0, sight);
        EXPECT_EQ(clicks, expected) << meanwhile;
    }
}

TEST_F(TouchTest, ThingsOfTheWorldAreTappedWhereTheyStand) {
    int front = 0;
    scene.world.AddChild("field").place.position = {1, 2};
    Object& field = *scene.world.FindObject("field");
    Object& near = Add(field, {0, -1}, {4, 4}, &front);
    Object& far = Add(field, {0, 1}, {4, 4}, &clicks);
    near.ground = far.ground = true;
    cameras.world.position = {1, 2};
    Tap({270, 480});  // the lower one stands in front, though it is older
    EXPECT_EQ(front, 1);
    Tap({270, 480 + 2.5f * 33.75f});
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, DraggingAButtonInAScrollViewScrolls) {
    Object& view = scene.ui.AddChild("view");
    view.place.size = {200, 300};
    ScrollView& scroll = view.Add<ScrollView>();
    Object& column = view.AddChild("column");
    column.place.lower = {0, 1};
    column.place.upper = column.place.hold = {1, 1};
    column.arrange.kind = Arrange::Kind::Column;
    for (int i = 0; i < 5; ++i) {
        Add(column, {}, {200, 100}, i == 4 ? &clicks : nullptr);
    }
    Tap({270, 400}, {270, 500});
    EXPECT_EQ(scroll.Range(), Vec2(0, 200));
    EXPECT_GT(scroll.Scrolled().y, 50);
    scroll.ScrollTo(Vec2{});
    Frame();
    touch.Down(0, {270, 400}, sight);
    for (const float y : {500.f, 400 + Touch::dragsFrom}) {
        touch.Move(0, {270, y});
    }
    EXPECT_EQ(scroll.Scrolled().y, 0) << "it follows all the way back";
    touch.Up(0, sight);
    Frame();
    scroll.ScrollTo(*column.Children()[1], {0, 1});
    EXPECT_EQ(scroll.Scrolled(), Vec2(0, 100));
    scroll.ScrollTo(Vec2{0, 999});
    Tap({270, 340});
    EXPECT_EQ(clicks, 1);
    Tap({270, 320});  // nothing can be touched where it sticks out of the view
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, ADragStaysWithTheListInWhoseDirectionItBegan) {
    Object& view = scene.ui.AddChild("view");
    view.place.size = {200, 300};
    const ScrollView& outer = view.Add<ScrollView>();
    Object& inner = view.AddChild("row");
    inner.place.size = {200, 600};
    const ScrollView& row = inner.Add<ScrollView>();
    Add(inner, {}, {400, 100}, &clicks);
    Frame();
    Frame();
    const auto drag = [&](std::initializer_list<Vec2> way) {
        touch.Down(0, {270, 480}, sight);
        for (const Vec2 by : way) {
            touch.Move(0, Vec2{270, 480} + by);
        }
    };
    const Vec2 start = outer.Scrolled();
    drag({{0, 20}, {0, 100}, {90, 100}});
    EXPECT_EQ(outer.Scrolled(), start + Vec2(0, 100 - Touch::dragsFrom));
    EXPECT_EQ(row.Scrolled(), Vec2());
    touch.Move(0, {270, 480 + Touch::dragsFrom});
    EXPECT_EQ(outer.Scrolled(), start) << "it goes back with the finger";
    touch.Up(0, sight);
    Frame();
    drag({{-20, 0}, {-80, 0}, {-80, 200}});
    EXPECT_EQ(outer.Scrolled(), start);
    EXPECT_EQ(row.Scrolled(), Vec2(80 - Touch::dragsFrom, 0));
    touch.Up(0, sight);
    EXPECT_EQ(clicks, 0);
}

TEST_F(TouchTest, ATapOnAFlyingListOnlyStopsIt) {
    Object& view = scene.ui.AddChild("view");
    view.place.size = {200, 300};
    const ScrollView& scroll = view.Add<ScrollView>();
    Add(view, {0, -1000}, {200, 2300}, &clicks);
    Frame();
    Frame();
    const auto swipe = [this] {
        touch.Down(0, {270, 400}, sight);
        for (float y = 420; y < 500; y += 20) {
            touch.Move(0, {270, y});
            Frame();
        }
    };
    swipe();
    touch.Up(0, sight);
    Frame();
    const float thrown = scroll.Scrolled().y;
    Frame();
    EXPECT_GT(scroll.Scrolled().y, thrown);
    Tap({270, 480});
    const Vec2 stopped = scroll.Scrolled();
    Frame();
    EXPECT_EQ(scroll.Scrolled(), stopped);
    EXPECT_EQ(clicks, 0);
    Tap({270, 480});
    EXPECT_EQ(clicks, 1);
    swipe();
    touch.LetGo();
    const Vec2 left = scroll.Scrolled();
    Frame();
    EXPECT_EQ(scroll.Scrolled(), left) << "news that take the finger don't throw it";
}

TEST_F(TouchTest, ScrollsOnlyToWhatIsNotInSight) {
    Object& view = scene.ui.AddChild("view");
    view.place.size = {200, 300};
    ScrollView& scroll = view.Add<ScrollView>();
    Object& column = view.AddChild("column");
    column.place.lower = {0, 1};
    column.place.upper = column.place.hold = {1, 1};
    column.arrange.kind = Arrange::Kind::Column;
    for (int i = 0; i < 10; ++i) {
        Add(column, {}, {200, 100});
    }
    const struct {
        float scrolled;
        int child;
        bool alwaysToTop;
        float expected;
    } cases[] = {{200, 3, false, 200}, {200, 3, true, 300}, {200, 6, false, 600},
                 {500, 3, false, 100}, {0, 9, true, 700},   {150, 4, false, 400}};
    for (const auto& [scrolled, child, alwaysToTop, expected] : cases) {
        Frame();
        scroll.ScrollTo(Vec2{0, scrolled});
        Frame();
        ScrollToView(scroll, *column.Children()[static_cast<std::size_t>(child)], alwaysToTop);
        EXPECT_EQ(scroll.Scrolled().y, expected) << scrolled << " to " << child;
    }
    Frame();
    ScrollToCenter(scroll, GetWorldRect(*column.Children()[5]));
    EXPECT_EQ(scroll.Scrolled().y, 400);
    Frame();
    EXPECT_EQ(ToLocalSpace(view, *column.Children()[5]), Rect(-100, -50, 200, 100));
    EXPECT_EQ(GetOverlayRectByWorld(*column.Children()[5], cameras.ui), Rect(170, 430, 200, 100));
}

TEST_F(TouchTest, TheShortestTapPressesAButtonAllTheWay) {
    Object& button = Add(scene.ui, {0, 0}, {100, 100}, &clicks);
    Tap({270, 480});
    EXPECT_EQ(clicks, 1) << "it doesn't wait for that";
    float smallest = 1;
    for (int frame = 0; frame < 30; ++frame) {
        Frame();
        smallest = std::min(smallest, button.pose.scale.x);
    }
    EXPECT_LT(smallest, .955f);
    EXPECT_EQ(button.pose.scale.x, 1);
}

TEST_F(TouchTest, AHeldButtonIsNotClicked) {
    Object& button = Add(scene.ui, {}, {50, 50}, &clicks);
    int held = 0;
    button.Find<Button>()->held.Subscribe(button.Find<Button>()->life, [&] { ++held; });
    Frame();
    touch.Down(0, {270, 480}, sight);
    Frame(1);
    touch.Up(0, sight);
    EXPECT_EQ(held, 1);
    EXPECT_EQ(clicks, 0);
}

TEST_F(TouchTest, AModalWindowEndsTheHoldOnButtonsBehindIt) {
    const Button& price = *Add(scene.ui, {}, {50, 50}, &clicks).Find<Button>();
    Object& window = scene.ui.AddChild("window");
    window.SetActive(false);
    Frame();
    touch.Down(0, {270, 480}, sight);
    EXPECT_TRUE(price.IsTouched());
    window.Add<WindowView>(true).Show(true);
    EXPECT_FALSE(price.IsTouched());
}

TEST_F(TouchTest, TheShadeStandsBehindTheFrontMostModalWindow) {
    Object& button = Add(scene.ui, {0, 300}, {50, 50}, &clicks);
    Object& shade = Add(scene.ui, {}, {540, 960});
    shade.Add<ModalShade>();
    Object& window = Add(scene.ui, {}, {100, 100});
    window.SetActive(false);
    WindowView& view = window.Add<WindowView>();
    view.modal = true;
    Frame();
    Tap({270, 780});
    EXPECT_EQ(clicks, 1);
    view.Show(true);
    Frame();
    stage.LateUpdate(0);
    EXPECT_LT(button.SiblingIndex(), shade.SiblingIndex());
    EXPECT_LT(shade.SiblingIndex(), window.SiblingIndex());
    Tap({270, 780});
    EXPECT_EQ(clicks, 1);
    view.Hide(true);
    stage.LateUpdate(0);
    Frame(1);
    Tap({270, 780});
    EXPECT_EQ(clicks, 2);
}

TEST_F(TouchTest, AClosingWindowStopsFingersButTakesNoTaps) {
    int behind = 0;
    Add(scene.ui, {}, {540, 960}, &behind);
    Object& window = scene.ui.AddChild("window");
    WindowView& view = window.Add<WindowView>();
    Add(window, {}, {540, 960}, &clicks);
    Tap({270, 480});
    EXPECT_EQ(clicks, 1);
    view.Hide(false);
    Tap({270, 480});
    EXPECT_EQ(view.GetState(), WindowView::State::Hiding);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(behind, 0);
}

TEST_F(TouchTest, TapsMeantForAWindowThatIsGoneDoNothing) {
    Add(scene.ui, {}, {540, 960}, &clicks);
    Object& window = Add(scene.ui, {}, {100, 100});
    window.SetActive(false);
    WindowView& view = window.Add<WindowView>();
    view.modal = true;
    const struct {
        const char* who;
        float afterTap;             // the seconds until the window goes; at 0 in the same frame
        std::vector<float> pauses;  // before each of the next taps
        Vec2 place;                 // of these taps, relative to the first one
        int clicks;
    } cases[] = {
        {"the window went by itself, unseen as yet", .3f, {.3f}, {90, 0}, 0},
        {"the player has seen that it went", .3f, {.65f}, {}, 1},
        {"taps go on where the window was closed", 0, {.3f, .5f}, {20, 0}, 0},
        {"the taps go elsewhere", 0, {.1f, .1f}, {90, 0}, 2},
        {"a pause comes before the last tap", 0, {.3f, .65f}, {}, 1},
        {"steady taps mean what lies there", 0, {.2f, .2f, .2f, .2f, .2f, .2f, .2f, .2f}, {}, 2},
    };
    for (const auto& [who, afterTap, pauses, place, expected] : cases) {
        view.Show(true);
        Frame(2);
        touch.Down(0, {270, 480}, sight);
        touch.Up(0, sight);
        if (afterTap > 0) {
            Frame(afterTap);
        }
        view.Hide(true);
        Frame(0);
        clicks = 0;
        for (const float pause : pauses) {
            Frame(pause);
            touch.Down(0, Vec2{270, 480} + place, sight);
            touch.Up(0, sight);
        }
        EXPECT_EQ(clicks, expected) << who;
    }
}

TEST_F(TouchTest, BackButtonsHoldsAndDragsWorkAtOnceInANewWindow) {
    Object& window = scene.ui.AddChild("window");
    window.SetActive(false);
    WindowView& view = window.Add<WindowView>();
    view.modal = true;
    Object& list = window.AddChild("list");
    list.place.size = {200, 300};
    const ScrollView& scroll = list.Add<ScrollView>();
    int held = 0;
    Button& price = *Add(list, {0, -150}, {200, 600}, &clicks).Find<Button>();
    price.held.Subscribe(price.life, [&held] { ++held; });
    int closed = 0;
    Add(window, {0, 300}, {50, 50}, &closed).Find<Button>()->leadsBack = true;
    Frame();
    view.Show(true);
    Tap({270, 480});
    EXPECT_EQ(clicks, 0);
    Tap({270, 780});
    EXPECT_EQ(closed, 1);
    touch.Down(0, {270, 480}, sight);
    Frame(Button::heldAfter);
    EXPECT_EQ(held, 1);
    EXPECT_TRUE(price.IsTouched());
    touch.LetGo();  // the player turns to another program
    EXPECT_FALSE(price.IsTouched());
    EXPECT_TRUE(touch.Fingers().empty());
    view.Hide(true);
    Frame();
    view.Show(true);
    Tap({270, 480}, {270, 540});
    EXPECT_GT(scroll.Scrolled().y, 0);
    EXPECT_EQ(clicks, 0);
}

TEST_F(TouchTest, ADoubleClickDoesNotCloseWhatItOpened) {
    Button& icon = *Add(scene.ui, {}, {50, 50}, &clicks).Find<Button>();
    Object& window = scene.ui.AddChild("window");
    window.SetActive(false);
    WindowView& view = window.Add<WindowView>();
    view.modal = true;
    icon.clicked.Subscribe(icon.life, [&view] { view.Show(true); });
    int closed = 0;
    Add(window, {}, {50, 50}, &closed).Find<Button>()->leadsBack = true;
    Tap({270, 480});
    Frame(.3f);
    Tap({270, 480});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(closed, 0);
    Frame(.3f);
    Tap({270, 480});
    EXPECT_EQ(closed, 1);
}

// The player closes a window, and goes on tapping.
TEST_F(TouchTest, AfterACrossOnlyKnownWindowsTakeTapsAtOnce) {
    Object& next = Add(scene.ui, {}, {540, 960});
    int closed = 0;
    Add(next, {0, 300}, {50, 50}, &closed).Find<Button>()->leadsBack = true;
    Add(next, {}, {50, 50}, &clicks);
    next.SetActive(false);
    WindowView& behind = next.Add<WindowView>(true);
    Object& window = Add(scene.ui, {}, {540, 960});
    Button& cross = *Add(window, {0, 300}, {50, 50}, &closed).Find<Button>();
    cross.leadsBack = true;
    WindowView& view = window.Add<WindowView>(true);
    bool isKnown = false;
    cross.clicked.Subscribe(cross.life, [&] {
        behind.Show(true, isKnown);
        view.Hide(true);
    });
    const struct {
        const char* what;
        bool isKnown;
        float pause;
        float place;
        int clicks;
        int closed;
    } cases[] = {
        {"the price of an offer that the player hasn't seen", false, .5f, 0, 0, 1},
        {"the price of an offer that the player has seen", false, .65f, 0, 1, 1},
        {"the cross of that offer, with a double click", false, .2f, 300, 0, 1},
        {"a price in the window that the player came from", true, .2f, 0, 1, 1},
        {"its cross, which lies under the other", true, .2f, 300, 0, 2},
    };
    for (const auto& [what, known, pause, place, expectedClicks, expectedClosed] : cases) {
        behind.Hide(true);
        view.Show(true);
        Frame(2);
        isKnown = known;
        clicks = closed = 0;
        for (const float at : {300.f, place}) {
            touch.Down(0, {270, 480 + at}, sight);
            touch.Up(0, sight);
            Frame(pause);
        }
        EXPECT_EQ(clicks, expectedClicks) << what;
        EXPECT_EQ(closed, expectedClosed) << what;
    }
}

// A chest takes a moment to go. If something comes by itself meanwhile, the player hasn't seen it yet.
TEST_F(TouchTest, ASlowlyClosingWindowMakesNoTapsLate) {
    Add(scene.ui, {}, {50, 50}, &clicks);
    Object& offer = scene.ui.AddChild("offer");
    offer.SetActive(false);
    WindowView& other = offer.Add<WindowView>(true);
    Object& window = Add(scene.ui, {}, {540, 960});
    Add(window, {0, 300}, {50, 50}, &clicks).Find<Button>()->leadsBack = true;
    WindowView& view = window.Add<WindowView>(true);
    for (const bool isInterrupted : {false, true}) {
        view.Show(true);
        Frame(2);
        clicks = 0;
        Tap({270, 780});
        Frame(.1f);
        if (isInterrupted) {
            other.Show(true);
        }
        Frame(.1f);
        view.Hide(true);
        Frame();
        Tap({270, 480});
        EXPECT_EQ(clicks, isInterrupted ? 1 : 2);
    }
}

TEST_F(TouchTest, AFingerWhoseReleaseWasLostTapsNothing) {
    Add(scene.ui, {}, {50, 50}, &clicks);
    int other = 0;
    Add(scene.ui, {0, 300}, {50, 50}, &other);
    Frame();
    touch.Down(0, {270, 480}, sight);
    touch.Down(1, {270, 480}, sight);
    Frame(2);
    touch.Down(0, {270, 780}, sight);
    EXPECT_EQ(touch.Fingers().size(), 1u);
    touch.Up(0, sight);
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(other, 1);
}

TEST_F(TouchTest, TheBackKeyReachesNothingBehindAWindow) {
    int behind = 0;
    Add(scene.ui, {200, 400}, {50, 50}, &behind).Find<Button>()->leadsBack = true;
    Object& window = Add(scene.ui, {}, {540, 960});
    Object& cross = Add(window, {0, 400}, {50, 50}, &clicks);
    cross.Find<Button>()->leadsBack = true;
    const auto press = [this] {
        Frame();
        touch.PressBack(sight);
    };
    press();
    EXPECT_EQ(clicks, 1);
    cross.SetActive(false);
    press();
    EXPECT_EQ(behind, 0) << "this window wants another answer";
    window.SetActive(false);
    press();
    EXPECT_EQ(behind, 1);
    EXPECT_EQ(clicks, 1);
}

TEST_F(TouchTest, AWindowAlwaysReportsAnEnd) {
    Object& window = scene.ui.AddChild("window");
    window.SetActive(false);
    WindowView& view = window.Add<WindowView>();
    std::vector<float> reports;
    view.progressed.Subscribe(view.life, [&](float progress) { reports.push_back(progress); });
    view.Show(false);
    Frame(.1f);
    EXPECT_EQ(view.GetState(), WindowView::State::Showing);
    view.Hide(false);  // half-way
    EXPECT_EQ(view.GetState(), WindowView::State::Hiding);
    Frame(1);
    EXPECT_EQ(reports.back(), 0);
    EXPECT_FALSE(window.ActiveSelf());
    view.Show(true);
    EXPECT_EQ(reports.back(), 1);
    Destroy(window);
    EXPECT_EQ(reports.back(), 0);
}

}  // namespace
