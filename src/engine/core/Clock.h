#pragma once

#include "engine/core/LinkedList.h"
#include "engine/core/Promise.h"

// Waits for time to pass: `co_await clock.Real(0.5);`. The main loop steps the clock once a frame, tests step
// it by hand. A step may be long: the waits that end in it do so in the order in which they fall due, then in
// the order in which they started. A wait that starts during a step never ends in the same step.
class Clock : private Linked<Clock> {
public:
    Clock() = default;
    explicit Clock(Clock& outer);  // not a copy: it steps with the outer clock, after that clock's own waits
    Clock(const Clock&) = delete;
    ~Clock();

    bool paused = false;  // only for an inner clock: everything that waits for it stands still

    [[nodiscard]] Promise<> Frames(int count);     // with 0 it is done at once
    [[nodiscard]] Promise<> Game(double seconds);  // slowed and stopped with the game
    [[nodiscard]] Promise<> Real(double seconds);

    void Step(double realSeconds, double timeScale = 1);
    bool Idle();                                    // when no wait would end, however much time passes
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
    bool* _destroyed = nullptr;  // set during a step: one of those who wait may own this clock
};
