#include "engine/device/Window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>

// A desktop that enlarges everything: this function replaces SDL's own.
void SDL_GetWindowSizeInPixels(SDL_Window* window, int* width, int* height) {
    SDL_GetWindowSize(window, width, height);
    *width *= 2;
    *height *= 2;
}

namespace {

using Kind = WindowEvent::Kind;

SDL_Event Mouse(SDL_EventType type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    if (type == SDL_MOUSEMOTION) {
        event.motion.x = x;
        event.motion.y = y;
    } else {
        event.button = {.type = event.type, .button = SDL_BUTTON_LEFT, .x = x, .y = y};
    }
    return event;
}

SDL_Event Touch(SDL_EventType type, float pressure) {
    SDL_Event event{};
    event.tfinger = {.type = type, .pressure = pressure};
    return event;
}

SDL_Event Change(SDL_WindowEventID change) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(change)};
    return event;
}

TEST(WindowTest, TranslatesTheEventsOfSdl) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    const std::unique_ptr<Window> window = Window::Open("Test", {540, 960});
    ASSERT_TRUE(window);
    window->Wait(0);  // the events of its opening
    for (SDL_Event event :
         {Mouse(SDL_MOUSEMOTION, 5, 5), Mouse(SDL_MOUSEBUTTONDOWN, 0, 0), Mouse(SDL_MOUSEMOTION, 9, 9),
          Mouse(SDL_MOUSEBUTTONUP, 9, 9), Change(SDL_WINDOWEVENT_SHOWN), Change(SDL_WINDOWEVENT_MINIMIZED),
          Change(SDL_WINDOWEVENT_RESTORED), Mouse(SDL_MOUSEBUTTONDOWN, 0, 0),
          Change(SDL_WINDOWEVENT_FOCUS_LOST), Change(SDL_WINDOWEVENT_FOCUS_GAINED),
          Mouse(SDL_MOUSEBUTTONUP, 0, 0), Touch(SDL_FINGERDOWN, 1), Touch(SDL_FINGERUP, 1),
          Touch(SDL_FINGERDOWN, 1), Touch(SDL_FINGERUP, 0)}) {
        SDL_PushEvent(&event);
    }
    const std::vector<WindowEvent> events = window->Wait(0);
    std::vector<Kind> kinds;
    for (const WindowEvent& event : events) {
        kinds.push_back(event.kind);
    }
    EXPECT_EQ(kinds, (std::vector{Kind::Down, Kind::Move, Kind::Up, Kind::Hidden, Kind::Shown, Kind::Down,
                                  Kind::Unfocused, Kind::Focused, Kind::Down, Kind::Up, Kind::Down,
                                  Kind::Down, Kind::Up}))
        << "SDL keeps the press after a lost focus to itself, and lifts a lost finger when the next one "
           "comes";
    EXPECT_GT(events[0].place.y, .99f);  // counted from below
    EXPECT_LT(events[0].place.x, .01f);
}

TEST(WindowTest, CountsThePixelsOfItsSurfaceWithoutACard) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    const std::unique_ptr<Window> window = Window::Open("Test", {540, 960});
    ASSERT_TRUE(window && !window->Renderer());
    const SDL_Surface* surface = SDL_GetWindowSurface(SDL_GetWindowFromID(1));
    EXPECT_EQ(window->Pixels().y, surface->h);
}

}  // namespace
