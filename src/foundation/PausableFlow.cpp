#include "foundation/PausableFlow.h"

#include "engine/core/Expect.h"

namespace foundation {

CoroutineState PausableFlow::State() const {
    if (_life.Ended() || !_flow.Pending()) {
        return CoroutineState::Completed;
    }
    return _clock.paused ? CoroutineState::Paused : CoroutineState::InProgress;
}

void PausableFlow::Pause() {
    Expect(State() != CoroutineState::Completed, "A flow that has ended can't be paused.");
    SetPaused(true);
}

void PausableFlow::Resume() {
    Expect(State() != CoroutineState::Completed, "A flow that has ended can't go on.");
    SetPaused(false);
}

void PausableFlow::SetPaused(bool paused) {
    if (std::exchange(_clock.paused, paused) != paused) {
        onStateChange.Raise(State());
    }
}

Promise<> Until(Lifetime&, Clock& clock, Callback<bool()> holds, Promise<> orEnded) {
    while (orEnded.Pending() && !holds()) {
        co_await clock.Frames(1);
    }
}

}  // namespace foundation
