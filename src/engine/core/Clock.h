#pragma once

#include "engine/core/LinkedList.h"
#include "engine/core/Promise.h"

// Waits for time to pass: `co_await clock.Real(0.5);`. The main loop lets it pass once a frame, tests step it
// by hand. A step may be long: the waits that end in it do so in the order of their moments, then in that of
// their start. One that starts within a step never ends in the same step.
class Clock : private Linked<Clock> {
public:
    Clock() = default;
    explicit Clock(Clock& outer);  // no copy: it goes with the outer one, after that one's own waits
    Clock(const Clock&) = delete;
    ~Clock();

    bool paused = false;  // only for one inside another: all that waits for it stands still

    [[nodiscard]] Promise<> Frames(int count);     // for none, it is done at once
    [[nodiscard]] Promise<> Game(double seconds);  // slowed and stopped with the game
    [[nodiscard]] Promise<> Real(double seconds);

    void Step(double realSeconds, double timeScale = 1);
    bool Idle();                                    // nobody waits for whom time would help
    double LastStep() const { return _real.step; }  // in real seconds

private:
    friend LinkedList<Clock>;

    class Delay;
    struct Axis {
        double now = 0;
        double step = 0;
    };

    Promise<> Wait(const Axis& axis, double duration);

    Axis _frames;
    Axis _game;
    Axis _real;
    LinkedList<Delay> _delays;  // the oldest first
    LinkedList<Clock> _inner;
    bool* _destroyed = nullptr;  // set during a step: somebody who waits may own this clock
};
