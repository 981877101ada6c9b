#include "Player.h"

#include "../play/Session.h"
#include "OpenCity.h"
#include "engine/core/Log.h"
#include "ui/IScreens.h"
#include "world/Player.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <thread>
#include <vector>

namespace {

using Time = std::chrono::steady_clock;

double SecondsSince(Time::time_point begin) {
    return std::chrono::duration<double>(Time::now() - begin).count();
}

// The time of all threads, in seconds.
double ProcessorTime() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

void Print(const char* what, double value, double aim, const char* unit) {
    std::printf("%-52s %7.1f %7.1f %s\n", what, value, aim, unit);
    std::fflush(stdout);
}

void Push(SDL_WindowEventID change) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(change)};
    SDL_PushEvent(&event);
}

// Without a display, the game runs in a window that nobody sees.
std::unique_ptr<Window> OpenWindow() {
    const auto open = [] { return Window::Open("Barnroad", {540, 960}); };
    std::unique_ptr<Window> window = open();
    if (!window) {
        std::puts("There is no display here, so nobody sees the game.");
        SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
        window = open();
    }
    return window;
}

class Player {
public:
    explicit Player(bool hurry) : _part(hurry ? .01 : 1) { Resize({540, 960}); }

    // The seconds from opening the window until the first picture, and until the farm can be played.
    void Start(double& picture, double& farm) {
        Lifetime life;
        int frames = 0;
        _run.engine.loop.ticked.Subscribe(life, [&](float) {
            picture = ++frames == 2 ? SecondsSince(_begin) : picture;
            if (_run.IsOnFarm()) {
                farm = SecondsSince(_begin);
                _run.engine.loop.Quit();
            }
        });
        _run.engine.loop.Run();
        _run.engine.loop.paused.Raise(false);
    }

    // The percentage of one core that the game takes while nobody touches it.
    double Share(double seconds) {
        const auto wait = [this](double time) {
            std::this_thread::sleep_for(std::chrono::duration<double>(time * _part));
        };
        double share = 0;
        std::thread watch([&] {
            wait(4);  // until the game has settled
            const Time::time_point begin = Time::now();
            const double before = ProcessorTime();
            wait(seconds);
            share = 100 * (ProcessorTime() - before) / SecondsSince(begin);
            SDL_Event quit{.type = SDL_QUIT};
            SDL_PushEvent(&quit);
        });
        _run.engine.loop.Run();
        watch.join();
        _run.engine.loop.paused.Raise(false);
        return share;
    }

    double Hidden(double seconds) {
        Push(SDL_WINDOWEVENT_MINIMIZED);
        const double share = Share(seconds);
        Push(SDL_WINDOWEVENT_RESTORED);
        return share;
    }

    void Resize(Vec2i size) {
        SDL_SetWindowSize(SDL_GetWindowFromID(1), size.x, size.y);
        _run.engine.loop.SetScreen(_run.engine.window->Pixels());
    }

    void SkipTutorial() { _run.ToFarm(); }

    void OpenAll() {
        OpenCity(_run.Game());
        Frames(200);
        for (int i = 0; i < 40; ++i) {  // closes the news of the new buildings
            Frames(20);
            _run.engine.loop.TapAt({270, 100});
        }
        for (int i = 0; i < 30 && !_run.Get<ui::IScreens>().ShowsFarm(); ++i) {  // and the offers after it
            _run.engine.loop.back.Raise();
            Frames(40);
        }
    }

    // The processor time of each frame in milliseconds, the shortest first.
    std::vector<double> Frames(int count) {
        std::vector<double> times;
        for (int i = 0; i < std::max(1., count * _part); ++i) {
            const double before = ProcessorTime();
            _run.engine.loop.Step(1 / 60.f);
            times.push_back(1000 * (ProcessorTime() - before));
        }
        std::ranges::sort(times);
        return times;
    }

    double Median(int count) {
        const std::vector<double> times = Frames(count);
        return times[times.size() / 2];
    }

    // During this minute farms are bought, and windows open for the first time.
    double WorstOfAMinute() {
        double worst = 0;
        _run.Game().Replace<world::SoftCurrency>(BigInt(1000000000));
        for (const char* tapped : {"slot2/customUnlockButton", "shopBtn", "slot3/customUnlockButton",
                                   "incomeBoostBtn", "managersBtn", "mapBtn"}) {
            _run.engine.loop.Tap(tapped);
            worst = std::max(worst, Frames(300).back());
            for (int i = 0; i < 3; ++i) {  // closes what has opened
                _run.engine.loop.back.Raise();
                _run.engine.loop.TapAt({270, 100});
                worst = std::max(worst, Frames(100).back());
            }
        }
        return worst;
    }

private:
    double _part;  // of the usual time
    Time::time_point _begin = Time::now();
    play::Machine _machine;
    play::Session _run{_machine, OpenWindow()};
};

}  // namespace

void MeasurePlayer(bool hurry) {
    const LogCapture quiet;
    std::printf("%-52s %7s %7s\n", "What a player sees", "now", "aim");
    Player player(hurry);
    double picture = 0;
    double farm = 0;
    player.Start(picture, farm);
    Print("start to picture", picture, .9, "s");
    Print("start to a playable city", farm, 2.4, "s");
    player.SkipTutorial();
    Print("untouched game", player.Share(10), 5, "% of a core");
    Print("hidden game", player.Hidden(10), .1, "% of a core");
    Print("the worst frame of a minute", player.WorstOfAMinute(), 25, "ms");
    player.OpenAll();
    Print("a frame of the moving city", player.Median(600), 3, "ms");
    player.Resize({1080, 1920});
    player.Frames(60);
    Print("the same at 1080 x 1920", player.Median(600), 7, "ms");
}
