#pragma once

#include "engine/core/Promise.h"

#include <optional>
#include <utility>

// A handler for a button that starts something: taps do nothing until the last one's promise has ended.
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
