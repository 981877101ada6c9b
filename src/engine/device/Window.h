#pragma once

#include "engine/core/Geometry.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

struct GraphicsFacts;
struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

// Something that has happened at the window since it was last asked. Places are fractions of its size, from
// the lower left corner.
struct WindowEvent {
    enum class Kind {
        Down,
        Move,
        Up,
        Wheel,
        Back,
        Key,
        Text,
        Resized,
        Uncovered,
        Hidden,
        Shown,
        Focused,
        Unfocused,
        Close
    };

    Kind kind;  // Uncovered: what was drawn before may be gone
    Vec2 place;
    int finger = 0;      // the mouse is finger 0
    float steps = 0;     // of the wheel, up is positive
    char key = 0;        // as a lower-case letter
    std::string text{};  // typed; "\b" deletes a letter, "\n" is Return
};

// The window on the desktop, in the shape of a phone. Without a display there is none, and the game runs
// without it.
class Window {
public:
    static std::unique_ptr<Window> Open(const std::string& title, Vec2i size);
    ~Window();
    Window(const Window&) = delete;

    // Waits until something happens, but no longer than `milliseconds`.
    std::vector<WindowEvent> Wait(int milliseconds);

    Vec2i Pixels() const;  // more than its size on a display with small pixels
    bool IsHidden() const { return _hidden; }
    GraphicsFacts Graphics() const;
    void SetIcon(std::uint32_t* picture, Vec2i size);  // for the desktop's lists of windows

    SDL_Renderer* Renderer() const { return _renderer; }  // null without a graphics card
    void LeaveCard();                                     // when the card has too little memory after all
    // Without a card: shows a picture that others have filled, with as many pixels as the window has.
    void Show(std::uint32_t* picture, Vec2i size, std::span<const SDL_Rect> changed);

private:
    Window(SDL_Window* window, SDL_Renderer* renderer) : _window(window), _renderer(renderer) {}

    std::optional<WindowEvent> Translate(const SDL_Event& event);  // nothing for what the game doesn't need
    std::optional<WindowEvent> TranslateChange(int change);
    Vec2 PlaceOf(Vec2i point) const;

    SDL_Window* _window;
    SDL_Renderer* _renderer;
    bool _hidden = false;
    bool _unfocused = false;
    bool _pressed = false;
};
