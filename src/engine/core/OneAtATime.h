#pragma once

#include "engine/core/Promise.h"

#include <optional>
#include <utility>

// A handler for a button: a tap calls `start`, which returns a promise. Until that has ended, further taps do
// nothing.
//
//     button.clicked.Subscribe(life, OneAtATime([this] { return Buy(); }));
template<class Start>
auto OneAtATime(Start start) {
    return
        [start = std::move(start), running = std::optional<AnyPromise>()](const auto&... arguments) mutable {
            if (!running || !running->Pending()) {
                running = start(arguments...);
            }
        };
}
