#include "engine/core/Clock.h"

#include <algorithm>

// Belongs to those who wait for it. When they are gone, it is gone from the clock, too.
class Clock::Delay final : public OutcomeOf<void>, public Linked<Delay> {
public:
    Delay(const Axis& axis, double duration) : _axis(axis), _end(axis.now + duration) {}

    using Linked::Leave;

    // Sums of frame times are a little off: ten frames of 0.1 s have to end a wait of one second.
    bool Over() const { return _end <= _axis.now + 1e-6; }

    // Where it ends in the last step: 0 is the beginning, 1 the end.
    double Moment() const { return _axis.step > 0 ? 1 - (_axis.now - _end) / _axis.step : 0; }

private:
    const Axis& _axis;
    double _end;
};

Clock::Clock(Clock& outer) { outer._inner.Add(*this); }

Clock::~Clock() {
    _delays.Each([](Delay& delay) { Abandon(OutcomeRef(delay)); });
    if (_destroyed) {
        *_destroyed = true;
    }
}

Promise<> Clock::Frames(int count) { return count > 0 ? Wait(_frames, count) : Promise<>(); }
Promise<> Clock::Game(double seconds) { return Wait(_game, seconds); }
Promise<> Clock::Real(double seconds) { return Wait(_real, seconds); }

Promise<> Clock::Wait(const Axis& axis, double duration) {
    auto delay = new Delay(axis, duration);
    _delays.Add(*delay);
    return Promise<>(*delay);
}

void Clock::Step(double realSeconds, double timeScale) {
    const auto pass = [](Axis& axis, double time) {
        axis.now += time;
        axis.step = time;
    };
    pass(_frames, 1);
    pass(_game, realSeconds * timeScale);
    pass(_real, realSeconds);

    struct Due {
        double moment;
        OutcomeRef delay;
    };
    std::vector<Due> due;
    _delays.Each([&](Delay& delay) {
        if (delay.Over()) {
            delay.Leave();
            due.push_back({delay.Moment(), OutcomeRef(delay)});
        }
    });
    std::ranges::stable_sort(due, {}, &Due::moment);
    bool destroyed = false;
    _destroyed = &destroyed;
    for (const Due& one : due) {
        one.delay->End(Outcome::State::Done);
    }
    if (destroyed) {
        return;
    }

    LinkedList<Clock> inner;  // one of them may destroy others
    inner.TakeAll(_inner);
    while (!destroyed && !inner.Empty()) {
        Clock& clock = inner.TakeFirst();
        _inner.Add(clock);
        if (!clock.paused) {
            clock.Step(realSeconds, timeScale);
        }
    }
    if (!destroyed) {
        _destroyed = nullptr;
    }
}

bool Clock::Idle() {
    bool idle = _delays.Empty();
    _inner.Each([&idle](Clock& clock) { idle = idle && (clock.paused || clock.Idle()); });
    return idle;
}
