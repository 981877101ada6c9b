#pragma once

#include "engine/core/Promise.h"

// Something that happens once, for those who wait for it and for those who come later, until it is made ready
// to happen again.
class AsyncEvent {
public:
    void FireEvent() { _fired.Complete(); }
    Promise<> WaitAsync() const { return _fired.Get(); }
    void Reset() { std::exchange(_fired, Deferred<>()).Cancel(); }  // and cancels those who still wait

private:
    Deferred<> _fired;
};
