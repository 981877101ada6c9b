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

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

void PushMouse(SDL_EventType type, Vec2i place) {
    SDL_Event event{};
    event.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = place.x, .y = place.y};
    SDL_PushEvent(&event);
}

// In a window wider than a phone, where the game stands in the middle.
TEST(LoopTest, ATapMeetsWhatTheOneBeforeHasOpened) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    const std::unique_ptr<Window> window = Window::Open("Test", {1080, 960});
    const Folder assets = Folder::Assets();
    const Kit kit(assets);
    const Letters letters(assets);
    Clock clock;
    Stage stage;
    Canvas canvas(window.get(), kit, letters);
    Loop loop(clock, stage, canvas, window.get());
    Object& ui = stage.OpenScene("Game", Stage::Load::Alone).ui;
    const auto add = [&ui](float x) -> Object& {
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

}  // namespace
