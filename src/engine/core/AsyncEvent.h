#pragma once

#include "engine/core/Promise.h"

// Something that happens once, both for those who already wait for it and for those who come later, until a
// reset lets it happen again.
class AsyncEvent {
public:
    void FireEvent() { _fired.Complete(); }
    Promise<> WaitAsync() const { return _fired.Get(); }
    void Reset() { std::exchange(_fired, Deferred<>()).Cancel(); }  // and cancels those who still wait

private:
    Deferred<> _fired;
};
