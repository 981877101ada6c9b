#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Promise.h"

#include <memory>
#include <type_traits>

// A second thread for what would hold up the screen, such as writing to the disk. Work is done one after
// another, in the order in which it was asked for. It must not touch anything that the main thread uses
// meanwhile. What it returns or throws arrives at the end of a frame.
class Background {
public:
    explicit Background(double patience = 3);  // for so many seconds its end waits for the work
    ~Background();                             // finishes first
    Background(const Background&) = delete;

    template<class F>
    Promise<std::invoke_result_t<F&>> Run(F work) {
        Deferred<std::invoke_result_t<F&>> promised;
        Promise<std::invoke_result_t<F&>> result = promised.Get();
        Add([work = std::move(work), promised = std::move(promised)]() mutable { Settle(work, promised); });
        return result;
    }

    // Returns when all is done: before the program stops or is set aside. A device that hangs must not hold
    // it up for ever, so there is a limit.
    void Finish(double seconds = 3);

private:
    struct Thread;

    template<class F, class T>
    static void Settle(F& work, Deferred<T>& promised) {
        try {
            if constexpr (std::is_void_v<T>) {
                work();
                promised.Complete();
            } else {
                promised.Complete(work());
            }
        } catch (...) {
            promised.Fail(std::current_exception());
        }
    }

    void Add(Callback<void()> work);

    const double _patience;
    std::shared_ptr<Thread> _thread;  // which outlives the program's interest when it hangs
};
