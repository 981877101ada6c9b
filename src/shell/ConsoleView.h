#pragma once

#include "engine/draw/Canvas.h"
#include "shell/Console.h"

#include <cstdint>
#include <string>

class Kit;
union SDL_Event;

namespace shell {

// Shows the console over the game: F1 opens and closes it. There is only one.
class ConsoleView {
public:
    ConsoleView(Console& console, Canvas& canvas, Kit& kit);
    ~ConsoleView();
    ConsoleView(const ConsoleView&) = delete;

    bool open = false;

private:
    static int Filter(void* self, SDL_Event* event);
    bool Handle(const SDL_Event& event);

    void Draw(Canvas::Brush& brush);
    void Fill();

    Console& _console;
    const Console::Variable& _fpsEnabled;
    Canvas& _canvas;
    Kit& _kit;
    std::string _letters;        // their picture in the kit
    std::uint64_t _drawn = 0;    // when it was drawn last, in milliseconds
    bool _keepsRelease = false;  // the game didn't get the press, and would take its release for a tap
    bool _isPressed = false;
};

}  // namespace shell
