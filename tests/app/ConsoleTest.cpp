#include "app/Engine.h"
#include "engine/device/TempFolder.h"
#include "foundation/BuildInfo.h"
#include "shell/Cheats.h"
#include "shell/Console.h"
#include "shell/ConsoleView.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

class ConsoleTest : public testing::Test {
protected:
    const TempFolder temp;
    app::Engine engine{nullptr, temp.folder};
    shell::Console console;
    shell::Cheats cheats{console, engine.loop, engine.texts, foundation::BuildInfo()};
};

TEST_F(ConsoleTest, TheSpeedGoesUpAndDownByFixedSteps) {
    const std::pair<const char*, float> steps[] = {
        {"[+] Increase Speed", 5},   {"[+] Increase Speed", 10},  {"[+] Increase Speed", 10},
        {"Reset Speed", 1},          {"[-] Increase Speed", .5f}, {"[-] Increase Speed", .1f},
        {"[-] Increase Speed", .1f},
    };
    for (const auto& [action, speed] : steps) {
        console.Run(action);
        EXPECT_EQ(engine.loop.timeScale, speed);
    }
}

TEST_F(ConsoleTest, AClickRunsAnActionAndDoesNotReachTheGame) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    int rings = 0;
    shell::Console bell;
    bell.RegisterAction("Ring", [&] { ++rings; });
    const shell::ConsoleView view(bell, engine.canvas, engine.kit);
    const auto send = [&](SDL_Event event) {
        const bool reached = SDL_PushEvent(&event) == 1;
        for (int frame = 0; frame < 3; ++frame) {
            engine.loop.Step(.1f);
        }
        return reached;
    };
    const SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}};
    const SDL_Event lift{.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT}};
    send({.motion = {.type = SDL_MOUSEMOTION, .x = 60, .y = 133}});
    EXPECT_TRUE(send(press) && send(lift));  // the console is closed
    send({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_F1}}});
    EXPECT_FALSE(send(press) || send(lift));
    EXPECT_EQ(rings, 1);
    SDL_Event quick = press;
    SDL_PushEvent(&quick);
    send(lift);
    EXPECT_EQ(rings, 2) << "within a frame";
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace
