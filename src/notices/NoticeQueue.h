#pragma once

#include "engine/core/Promise.h"

#include <algorithm>
#include <deque>
#include <vector>

namespace notices {

// News of one kind, in the order in which it came.
class INoticeQueueController {
public:
    using KnownAs = INoticeQueueController;

    virtual ~INoticeQueueController() = default;

    virtual bool IsQueueEmpty() const = 0;
    virtual void ClearQueue() = 0;

    // Shows the oldest notice; there must be one. Done when the player has seen it, or at once when there was
    // nothing to see. When `chain` ends, nothing of it appears any more.
    virtual Promise<> ShowNext(Lifetime& chain) = 0;
};

template<class T>
class BaseRewardNoticeQueueController : public INoticeQueueController {
public:
    virtual void AddToQueue(T item) { _queue.push_back(std::move(item)); }

    bool IsQueueEmpty() const override { return _queue.empty(); }
    void ClearQueue() override { _queue.clear(); }
    Promise<> ShowNext(Lifetime& chain) override {
        T item = std::move(_queue.front());
        _queue.pop_front();
        return Notify(chain, std::move(item));
    }

protected:
    virtual Promise<> Notify(Lifetime& chain, T item) = 0;

    template<class F>
    bool Holds(const F& wanted) const {
        return std::ranges::any_of(_queue, wanted);
    }

    // Takes out all that belong together, so that they share one notice.
    template<class F>
    std::vector<T> TakeIf(const F& belongs) {
        std::vector<T> taken;
        std::erase_if(_queue, [&](T& item) {
            const bool isTaken = belongs(item);
            if (isTaken) {
                taken.push_back(item);
            }
            return isTaken;
        });
        return taken;
    }

private:
    std::deque<T> _queue;
};

}  // namespace notices
