#include "Plate.h"
#include "engine/core/Clock.h"
#include "engine/device/Folder.h"
#include "engine/device/Window.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Loop.h"
#include "engine/stage/Stage.h"
#include "engine/stage/WindowView.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace {

std::chrono::milliseconds presentTakes{};

}  // namespace

// A display that keeps a picture waiting: this function replaces SDL's own.
int SDL_UpdateWindowSurfaceRects(SDL_Window*, const SDL_Rect*, int) {
    std::this_thread::sleep_for(presentTakes);
    return 0;
}

namespace {

void PushMouse(SDL_EventType type, Vec2i place) {
    SDL_Event event{};
    event.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = place.x, .y = place.y};
    SDL_PushEvent(&event);
}

// In a window wider than a phone, where the game stands in the middle.
class LoopTest : public testing::Test {
protected:
    static std::unique_ptr<Window> OpenWindow() {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        return Window::Open("Test", {1080, 960});
    }

    const std::unique_ptr<Window> window = OpenWindow();
    const Folder assets = Folder::Assets();
    const Kit kit{assets};
    const Letters letters{assets};
    Clock clock;
    Stage stage;
    Canvas canvas{window.get(), kit, letters};
    Loop loop{clock, stage, canvas, window.get()};
    Object& ui = stage.OpenScene("Game", Stage::Load::Alone).ui;
};

TEST_F(LoopTest, TheSecondTapHitsWhatTheFirstOneOpened) {
    const auto add = [this](float x) -> Object& {
        Object& plate = ui.AddChild("plate");
        plate.place.position.x = x;
        plate.place.size = {50, 50};
        plate.Add<Plate>();
        return plate;
    };
    Button& button = add(-240).Add<Button>();
    int clicks = 0;
    button.clicked.Subscribe(button.life, [&] {
        ++clicks;
        add(-240);
    });
    loop.Step(0);
    window->Wait(0);
    const Vec2i size = window->Pixels();
    const Vec2i place{size.x / 2 - size.y * 240 / 960, size.y / 2};
    for (int tap = 0; tap < 2; ++tap) {
        PushMouse(SDL_MOUSEBUTTONDOWN, place);
        PushMouse(SDL_MOUSEBUTTONUP, place);
    }
    int frames = 0;
    loop.ticked.Subscribe(button.life, [&](float) {
        if (++frames == 3) {
            loop.Quit();
        }
    });
    loop.Run();
    EXPECT_EQ(clicks, 1);
}

TEST_F(LoopTest, AWindowOpenedInALongFrameTakesNoTapRightAfter) {
    Object& news = ui.AddChild("news");
    news.place.size = {50, 50};
    news.Add<Plate>();
    news.SetActive(false);
    WindowView& view = news.Add<WindowView>(true);
    Button& button = news.Add<Button>();
    int clicks = 0;
    button.clicked.Subscribe(button.life, [&clicks] { ++clicks; });
    loop.Step(1);
    view.Show(true);
    loop.Step(1);
    loop.Tap("news");
    EXPECT_EQ(clicks, 0);
    for (int frame = 0; frame < 7; ++frame) {
        loop.Step(.1f);
    }
    loop.Tap("news");
    EXPECT_EQ(clicks, 1);
}

// Some displays keep pictures waiting instead of reporting that the window was minimised.
TEST_F(LoopTest, TheGameGoesOnWhileThePictureWaits) {
    using Time = std::chrono::steady_clock;
    presentTakes = std::chrono::milliseconds(400);
    Lifetime life;
    float played = 0;
    const Time::time_point start = Time::now();
    loop.ticked.Subscribe(life, [&](float seconds) {
        played += seconds;
        loop.background.r = played;  // there is a new picture each time
        if (Time::now() - start > 3 * presentTakes) {
            loop.Quit();
        }
    });
    loop.Run();
    presentTakes = {};
    EXPECT_GT(played, .9f);
}

}  // namespace
