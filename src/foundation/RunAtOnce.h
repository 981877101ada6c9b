#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Expect.h"

namespace foundation {

// Runs a flow to its end inside the call, for moments after which no frame comes. The flow gets a clock of
// its own, whose frames follow each other at once:
//
//     RunAtOnce([&](Clock& clock) { return SayGoodbye(life, clock); });
//
// Only time passes meanwhile. A flow that waits for anything else fails here instead of holding up the game
// for ever. Nothing uses this function yet.
template<class F>
auto RunAtOnce(F start) {
    Clock clock;
    auto flow = start(clock);
    while (flow.Pending()) {
        Expect(!clock.Idle(), "A flow that runs at once may only wait for time to pass.");
        clock.Step(1. / 60);
    }
    return std::move(flow).Value();
}

}  // namespace foundation
