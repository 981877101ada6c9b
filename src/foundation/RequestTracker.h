#pragma once

#include "engine/core/Promise.h"

#include <vector>

namespace foundation {

// Tells when all requests have been answered, including those that were added meanwhile. A failure is an
// answer, too, and is reported like any other that nobody looks at. Nothing uses this class yet.
class RequestTracker {
public:
    template<class T>
    void Add(const Promise<T>& request) {
        _pending.push_back(request.Shared());
        request.Finally(_life, [this, one = request.Shared()] { Remove(one); });
    }
    void Remove(const AnyPromise& request) { Remove(request.Shared()); }
    void Reset();  // waits for none of them any more

    void WhenAll(Callback<void()> resolved);  // at once when nothing is pending
    bool HasPendingRequests() const { return !_pending.empty(); }

private:
    void Remove(const OutcomeRef& outcome);
    void FireWhenDone();

    std::vector<OutcomeRef> _pending;
    std::vector<Callback<void()>> _resolved;
    Lifetime _life;
};

}  // namespace foundation
