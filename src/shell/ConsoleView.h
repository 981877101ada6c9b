#pragma once

#include <cstdint>

class Canvas;
struct SDL_Renderer;
struct SDL_Texture;
union SDL_Event;

namespace shell {

class Console;

// Shows the console over the game: F1 opens and closes it. There is only one.
class ConsoleView {
public:
    ConsoleView(const Console& console, Canvas& canvas);
    ~ConsoleView();
    ConsoleView(const ConsoleView&) = delete;

    bool open = false;
    bool fpsEnabled = false;

private:
    static int Filter(void* self, SDL_Event* event);
    bool Handle(const SDL_Event& event);

    void Draw(SDL_Renderer& renderer);
    void Fill();

    const Console& _console;
    Canvas& _canvas;
    SDL_Texture* _letters = nullptr;
    std::uint64_t _drawn = 0;  // when it was drawn last, in milliseconds
};

}  // namespace shell
