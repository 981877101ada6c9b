#include "foundation/RequestTracker.h"

#include <algorithm>

namespace foundation {

void RequestTracker::Remove(const OutcomeRef& outcome) {
    const auto found =
        std::ranges::find_if(_pending, [&](const OutcomeRef& pending) { return &*pending == &*outcome; });
    if (found != _pending.end()) {
        _pending.erase(found);
        FireWhenDone();
    }
}

void RequestTracker::Reset() {
    _pending.clear();
    FireWhenDone();
}

void RequestTracker::WhenAll(Callback<void()> resolved) {
    _resolved.push_back(std::move(resolved));
    FireWhenDone();
}

void RequestTracker::FireWhenDone() {
    if (_pending.empty()) {
        for (const Callback<void()>& resolved : std::exchange(_resolved, {})) {
            resolved();
        }
    }
}

}  // namespace foundation
