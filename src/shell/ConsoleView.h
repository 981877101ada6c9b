#pragma once

#include "engine/draw/Canvas.h"

#include <cstdint>
#include <string>

class Kit;
union SDL_Event;

namespace shell {

class Console;

// Shows the console over the game: F1 opens and closes it. There is only one.
class ConsoleView {
public:
    ConsoleView(const Console& console, Canvas& canvas, Kit& kit);
    ~ConsoleView();
    ConsoleView(const ConsoleView&) = delete;

    bool open = false;
    bool fpsEnabled = false;

private:
    static int Filter(void* self, SDL_Event* event);
    bool Handle(const SDL_Event& event);

    void Draw(Canvas::Brush& brush);
    void Fill();

    const Console& _console;
    Canvas& _canvas;
    Kit& _kit;
    std::string _letters;      // their picture in the kit
    std::uint64_t _drawn = 0;  // when it was drawn last, in milliseconds
};

}  // namespace shell
