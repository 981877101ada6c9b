#pragma once

#include "engine/core/Promise.h"

// An event that happens once. Those who begin to wait later go on at once, until a reset lets it happen
// again.
class AsyncEvent {
public:
    void FireEvent() { _fired.Complete(); }
    Promise<> WaitAsync() const { return _fired.Get(); }
    void Reset() { std::exchange(_fired, Deferred<>()).Cancel(); }  // and cancels those who still wait

private:
    Deferred<> _fired;
};
