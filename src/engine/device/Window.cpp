#include "engine/device/Window.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"

#include <SDL.h>
#include <SDL_opengl.h>

#include <algorithm>
#include <string_view>

namespace {

SDL_Renderer* MakeRenderer(SDL_Window* window) {
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_Renderer* renderer =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    return renderer ? renderer : SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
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

}  // namespace

std::unique_ptr<Window> Window::Open(const std::string& title, Vec2i size) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is a finger, and not a mouse as well
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        return nullptr;
    }
    // Where nobody could see or close it, SDL still offers a window that leads nowhere.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    const bool wanted = SDL_getenv("SDL_VIDEODRIVER") != nullptr;
    if (!wanted && (driver == "offscreen" || driver == "dummy" || driver == "evdev")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    }
    SDL_Rect desktop{0, 0, size.x, size.y};
    SDL_GetDisplayUsableBounds(0, &desktop);
    // A small desktop gets a smaller window of the same shape.
    const float fits = std::min(1.f, static_cast<float>(desktop.h) * .94f / static_cast<float>(size.y));
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          static_cast<int>(static_cast<float>(size.x) * fits),
                                          static_cast<int>(static_cast<float>(size.y) * fits),
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    SDL_Renderer* renderer = window ? MakeRenderer(window) : nullptr;
    if (!renderer) {
        LogWarning(std::string("No window: ") + SDL_GetError());
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return nullptr;
    }
    SDL_SetWindowMinimumSize(window, 270, 360);
    return std::unique_ptr<Window>(new Window(window, renderer));
}

Window::~Window() {
    SDL_DestroyRenderer(_renderer);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Vec2i Window::Pixels() const {
    Vec2i size;
    SDL_GetWindowSizeInPixels(_window, &size.x, &size.y);
    return size;
}

GraphicsFacts Window::Graphics() const {
    constexpr GLenum memoryInKilobytes = 0x9047;
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(_renderer, &info);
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

std::vector<WindowEvent> Window::Wait(int milliseconds) {
    using Kind = WindowEvent::Kind;
    std::vector<WindowEvent> events;
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    const auto place = [&](int x, int y) {
        return Vec2{(static_cast<float>(x) + .5f) / static_cast<float>(width),
                    1 - (static_cast<float>(y) + .5f) / static_cast<float>(height)};
    };
    SDL_Event event;
    for (int more = SDL_WaitEventTimeout(&event, milliseconds); more; more = SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) {
                    _pressed = event.type == SDL_MOUSEBUTTONDOWN;
                    events.push_back(
                        {_pressed ? Kind::Down : Kind::Up, place(event.button.x, event.button.y)});
                }
                break;
            case SDL_MOUSEMOTION:
                if (_pressed) {
                    events.push_back({Kind::Move, place(event.motion.x, event.motion.y)});
                }
                break;
            case SDL_MOUSEWHEEL: {
                Vec2i mouse;
                SDL_GetMouseState(&mouse.x, &mouse.y);
                events.push_back({Kind::Wheel, place(mouse.x, mouse.y), 0, event.wheel.preciseY});
                break;
            }
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP: {
                const Kind kind = event.type == SDL_FINGERDOWN ? Kind::Down
                                  : event.type == SDL_FINGERUP ? Kind::Up
                                                               : Kind::Move;
                const int finger = 1 + static_cast<int>(event.tfinger.fingerId & 0xFFFF);
                events.push_back({kind, {event.tfinger.x, 1 - event.tfinger.y}, finger});
                break;
            }
            case SDL_KEYUP:
                if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK) {
                    events.push_back({Kind::Back, {}});
                }
                break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                    events.push_back({Kind::Resized, {}});
                } else if (event.window.event == SDL_WINDOWEVENT_EXPOSED) {
                    events.push_back({Kind::Uncovered, {}});
                } else if (event.window.event == SDL_WINDOWEVENT_MINIMIZED ||
                           event.window.event == SDL_WINDOWEVENT_HIDDEN) {
                    _hidden = true;
                    events.push_back({Kind::Hidden, {}});
                } else if (_hidden && (event.window.event == SDL_WINDOWEVENT_RESTORED ||
                                       event.window.event == SDL_WINDOWEVENT_SHOWN)) {
                    _hidden = false;
                    events.push_back({Kind::Shown, {}});
                }
                break;
            case SDL_QUIT:
                events.push_back({Kind::Close, {}});
                break;
            default:
                break;
        }
    }
    return events;
}
