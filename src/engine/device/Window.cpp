#include "engine/device/Window.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/DisplayLoss.h"

#include <SDL.h>
#include <SDL_opengl.h>

#include <algorithm>
#include <array>
#include <csignal>
#include <filesystem>
#include <string_view>
#include <utility>

namespace {

const Vec2i smallestWindow{270, 360};  // how small the player can make it

std::optional<WindowEvent> Plain(WindowEvent::Kind kind) { return WindowEvent{kind, {}}; }

std::optional<WindowEvent> Typed(const char* text) {
    return WindowEvent{.kind = WindowEvent::Kind::Text, .place = {}, .text = text};
}

WindowEvent TouchEvent(WindowEvent::Kind kind, const SDL_TouchFingerEvent& touch) {
    return {kind, {touch.x, 1 - touch.y}, 1 + static_cast<int>(touch.fingerId & 0xFFFF)};
}

// When the desktop takes over a finger for a swipe of its own, SDL reports its lift only at the next touch,
// with the pressure of that touch. A true lift has none.
bool WasTakenAway(const SDL_TouchFingerEvent& lifted) {
    SDL_Event next;
    return lifted.pressure > 0 &&
           SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_FINGERDOWN, SDL_FINGERDOWN) == 1 &&
           next.tfinger.fingerId == lifted.fingerId;
}

// Ctrl-C and a request to terminate already close the window. So should a terminal that goes away, unless
// somebody wants the program to outlive it.
void CloseWithTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) {
        std::signal(SIGHUP, SIG_IGN);
    }
}

template<class F>
F* OpenGl(const char* function) {
    return reinterpret_cast<F*>(SDL_GL_GetProcAddress(function));
}

std::string OpenGlText(GLenum what) {
    const GLubyte* text = OpenGl<const GLubyte*(GLenum)>("glGetString")(what);
    return text ? reinterpret_cast<const char*>(text) : "";
}

int OpenGlNumber(GLenum what) {
    GLint number = 0;
    OpenGl<void(GLenum, GLint*)>("glGetIntegerv")(what, &number);
    return number;
}

GraphicsFacts FactsOf(SDL_Renderer* renderer) {
    constexpr GLenum memoryInKilobytes = 0x9047;
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(renderer, &info);
    GraphicsFacts facts{.type = info.name, .maxTextureSize = info.max_texture_width};
    if (facts.type.starts_with("opengl")) {
        facts.name = OpenGlText(GL_RENDERER);
        facts.vendor = OpenGlText(GL_VENDOR);
        facts.version = OpenGlText(GL_VERSION);
        facts.maxCubemapSize = OpenGlNumber(GL_MAX_CUBE_MAP_TEXTURE_SIZE);
        if (SDL_GL_ExtensionSupported("GL_NVX_gpu_memory_info")) {
            facts.memory = OpenGlNumber(memoryInKilobytes) / 1024;
        }
    }
    return facts;
}

// Asking OpenGL itself takes a quarter of a second and 60 MB, only to learn that the processor draws.
bool MayHaveCard() {
    return std::ranges::any_of(std::array{"/dev/dri", "/dev/nvidiactl", "/dev/dxg"},
                               [](const char* device) { return std::filesystem::exists(device); });
}

// Null when the processor would do the drawing, which the game does better itself.
SDL_Renderer* MakeRenderer(SDL_Window* window) {
    const bool wanted = SDL_GetHint(SDL_HINT_RENDER_DRIVER) != nullptr;  // a developer is trying out a driver
    if (!wanted && !MayHaveCard()) {
        return nullptr;
    }
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_Renderer* renderer =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (renderer && !wanted) {
        const std::string name = FactsOf(renderer).name;
        if (name.starts_with("llvmpipe") || name.starts_with("softpipe")) {
            SDL_DestroyRenderer(renderer);
            return nullptr;
        }
    }
    return renderer;
}

bool OnWayland() { return SDL_GetCurrentVideoDriver() == std::string_view("wayland"); }

// Prepares the window for showing pixels that others have filled.
bool PrepareSurface(SDL_Window* window) {
    if (!OnWayland()) {  // Wayland only shows them through OpenGL
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }
    return SDL_GetWindowSurface(window) != nullptr;
}

// In the middle of the room that panels leave free, together with its title bar, whose height the desktop
// tells only later.
SDL_Rect PlaceOnDesktop(Vec2i size) {
    SDL_Rect free{0, 0, size.x, size.y};
    SDL_GetDisplayUsableBounds(0, &free);
    // A small desktop gets a smaller window of the same shape, and a very large desktop a larger one.
    const float height = static_cast<float>(free.h) / static_cast<float>(size.y);
    const float fits = std::min(height * .94f, std::max(1.f, height * .67f));
    const int w = static_cast<int>(static_cast<float>(size.x) * fits);
    const int h = static_cast<int>(static_cast<float>(size.y) * fits);
    constexpr int highestTitle = 40;
    return {free.x + (free.w - w) / 2, free.y + std::max(0, free.h - h - highestTitle) / 2, w, h};
}

}  // namespace

std::unique_ptr<Window> Window::Open(const std::string& title, Vec2i size) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");        // a finger is a finger, and not a mouse as well
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that brings it forward is a tap, too
    // Unless told otherwise before it begins, the newest SDL counts in pixels, and an enlarged desktop cuts
    // down the first window.
    SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        return nullptr;
    }
    // Without a display, SDL still offers a window that nobody can see or close.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    const bool wanted = SDL_getenv("SDL_VIDEODRIVER") != nullptr;
    if (!wanted && (driver == "offscreen" || driver == "dummy" || driver == "evdev")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    }
    const SDL_Rect place = PlaceOnDesktop(size);
    SDL_Window* window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h,
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    const DisplayMayRefuse refusal;  // X does when OpenGL has no driver, or only one for remote drawing
    SDL_Renderer* renderer = window ? MakeRenderer(window) : nullptr;
    if (!window || (!renderer && !PrepareSurface(window))) {
        LogWarning(std::string("No window: ") + SDL_GetError());
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    }
    SDL_SetWindowMinimumSize(window, smallestWindow.x, smallestWindow.y);
    CloseWithTerminal();
    return std::unique_ptr<Window>(new Window(window, renderer));
}

Window::~Window() {
    if (_renderer) {
        SDL_DestroyRenderer(_renderer);
    }
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Vec2i Window::Pixels() const {
    // Without a card, an enlarged desktop may offer fewer pixels and stretch them.
    if (const SDL_Surface* surface = _renderer ? nullptr : SDL_GetWindowSurface(_window)) {
        return {surface->w, surface->h};
    }
    Vec2i size;
    SDL_GetWindowSizeInPixels(_window, &size.x, &size.y);
    return size;
}

GraphicsFacts Window::Graphics() const {
    return _renderer ? FactsOf(_renderer) : GraphicsFacts{.type = "software"};
}

void Window::LeaveCard() {
    SDL_DestroyRenderer(std::exchange(_renderer, nullptr));
    if (!PrepareSurface(_window)) {
        LogWarning(std::string("The window stays empty: ") + SDL_GetError());
    }
    // It may have fewer pixels now.
    SDL_Event change{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_SIZE_CHANGED}};
    SDL_PushEvent(&change);
}

void Window::SetIcon(std::uint32_t* picture, Vec2i size) {
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(picture, size.x, size.y, 32, 4 * size.x, SDL_PIXELFORMAT_ARGB8888);
    SDL_SetWindowIcon(_window, icon);
    SDL_FreeSurface(icon);
}

void Window::Show(std::uint32_t* picture, Vec2i size, std::span<const SDL_Rect> changed) {
    SDL_Surface* screen = SDL_GetWindowSurface(_window);
    SDL_Surface* filled =
        SDL_CreateRGBSurfaceWithFormatFrom(picture, size.x, size.y, 32, 4 * size.x, SDL_PIXELFORMAT_ARGB8888);
    SDL_SetSurfaceBlendMode(filled, SDL_BLENDMODE_NONE);
    for (SDL_Rect room : changed) {
        const SDL_Rect from = room;
        SDL_BlitSurface(filled, &from, screen, &room);
    }
    SDL_FreeSurface(filled);
    SDL_UpdateWindowSurfaceRects(_window, changed.data(), static_cast<int>(changed.size()));
}

// When the window loses the focus while the button is held, SDL may never hear of its release, and keeps the
// next press to itself. So once the player is back, a release alone counts as a whole tap.
std::vector<WindowEvent> Window::Wait(int milliseconds) {
    std::vector<WindowEvent> events;
    SDL_Event event;
    for (int more = SDL_WaitEventTimeout(&event, milliseconds); more; more = SDL_PollEvent(&event)) {
        const bool wasPressed = _pressed;
        if (const std::optional<WindowEvent> told = Translate(event)) {
            if (event.type == SDL_MOUSEBUTTONUP && !wasPressed && !_unfocused) {
                events.push_back({WindowEvent::Kind::Down, told->place});
            }
            events.push_back(*told);
            const bool newTitle =
                told->kind == WindowEvent::Kind::Focused || told->kind == WindowEvent::Kind::Unfocused;
            if (newTitle && OnWayland()) {  // the title bar is gone there until the next picture is shown
                events.push_back({WindowEvent::Kind::Uncovered, {}});
            }
        }
    }
    return events;
}

std::optional<WindowEvent> Window::Translate(const SDL_Event& event) {
    using Kind = WindowEvent::Kind;
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) {
                return std::nullopt;
            }
            _pressed = event.type == SDL_MOUSEBUTTONDOWN;
            return WindowEvent{_pressed ? Kind::Down : Kind::Up, PlaceOf({event.button.x, event.button.y})};
        case SDL_MOUSEMOTION:
            if (!_pressed) {
                return std::nullopt;
            }
            return WindowEvent{Kind::Move, PlaceOf({event.motion.x, event.motion.y})};
        case SDL_MOUSEWHEEL: {
            Vec2i mouse;
            SDL_GetMouseState(&mouse.x, &mouse.y);
            return WindowEvent{Kind::Wheel, PlaceOf(mouse), 0, event.wheel.preciseY};
        }
        case SDL_FINGERDOWN:
            return TouchEvent(Kind::Down, event.tfinger);
        case SDL_FINGERMOTION:
            return TouchEvent(Kind::Move, event.tfinger);
        case SDL_FINGERUP:
            return WasTakenAway(event.tfinger) ? std::nullopt
                                               : std::optional(TouchEvent(Kind::Up, event.tfinger));
        case SDL_TEXTINPUT:
            return Typed(event.text.text);
        case SDL_KEYDOWN:
            return event.key.keysym.sym == SDLK_BACKSPACE ? Typed("\b")
                   : event.key.keysym.sym == SDLK_RETURN  ? Typed("\n")
                                                          : std::nullopt;
        case SDL_KEYUP: {
            const SDL_Keycode key = event.key.keysym.sym;
            if (key == SDLK_ESCAPE || key == SDLK_AC_BACK) {
                return Plain(Kind::Back);
            }
            if (key < SDLK_SPACE || key > SDLK_z) {
                return {};
            }
            return WindowEvent{.kind = Kind::Key, .place = {}, .key = static_cast<char>(key)};
        }
        case SDL_WINDOWEVENT:
            return TranslateChange(event.window.event);
        case SDL_QUIT:
            return Plain(Kind::Close);
        default:
            return std::nullopt;
    }
}

// What happened to the window itself.
std::optional<WindowEvent> Window::TranslateChange(int change) {
    using Kind = WindowEvent::Kind;
    switch (change) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return Plain(Kind::Resized);
        case SDL_WINDOWEVENT_EXPOSED:
            return Plain(Kind::Uncovered);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            _unfocused = false;
            return Plain(Kind::Focused);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            _unfocused = true;
            _pressed = false;
            return Plain(Kind::Unfocused);
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            _hidden = true;
            return Plain(Kind::Hidden);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
            return std::exchange(_hidden, false) ? Plain(Kind::Shown) : std::nullopt;
        default:
            return std::nullopt;
    }
}

Vec2 Window::PlaceOf(Vec2i point) const {
    Vec2i size;
    SDL_GetWindowSize(_window, &size.x, &size.y);
    return {(static_cast<float>(point.x) + .5f) / static_cast<float>(size.x),
            1 - (static_cast<float>(point.y) + .5f) / static_cast<float>(size.y)};
}
