#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Signal.h"

namespace foundation {

enum class CoroutineState { InProgress, Paused, Completed };

// A flow that can be paused and stopped from outside. It gets a clock of its own, which is paused with it:
//
//     PausableFlow walk(clock, [&](Lifetime& life, Clock& own) { return WalkHome(life, own, cow); });
//     walk.Pause();
//
// So far only ProcessAggregator uses it.
class PausableFlow {
public:
    template<class F>
    PausableFlow(Clock& clock, F start) : _clock(clock), _flow(start(_life, _clock)) {
        _flow.Finally(_own, [this] { onStateChange.Raise(CoroutineState::Completed); });
    }

    CoroutineState State() const;
    void Pause();   // fails when the flow has ended ...
    void Resume();  // ... and so does this
    void Stop() { _life.End(); }

    const Promise<>& Ended() const { return _flow; }
    Signal<CoroutineState> onStateChange;  // after a stop it is raised at the end of the frame

private:
    void SetPaused(bool paused);

    Clock _clock;
    Lifetime _life;
    Promise<> _flow;
    Lifetime _own;
};

// Looks at the condition once a frame, until it holds or the other promise has ended:
//
//     co_await Until(life, clock, [&] { return cart.IsFull(); }, clock.Game(5));
Promise<> Until(Lifetime& life, Clock& clock, Callback<bool()> holds, Promise<> orEnded);

}  // namespace foundation
