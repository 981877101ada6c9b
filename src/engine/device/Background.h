#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Promise.h"

#include <memory>
#include <type_traits>

// A second thread for work that would hold up the screen, such as writing to the disk. Tasks run one after
// another, in the order in which they were asked for. They must not touch anything that the main thread uses
// meanwhile. What they return or throw arrives at the end of a frame.
class Background {
public:
    explicit Background(double patience = 3);  // how many seconds the destructor waits for the work
    ~Background();                             // finishes first
    Background(const Background&) = delete;

    template<class F>
    Promise<std::invoke_result_t<F&>> Run(F work) {
        Deferred<std::invoke_result_t<F&>> promised;
        Promise<std::invoke_result_t<F&>> result = promised.Get();
        Add([work = std::move(work), promised = std::move(promised)]() mutable { Settle(work, promised); });
        return result;
    }

    // Returns when all work is done; to be called before the program stops or is set aside. A device that
    // hangs must not hold up the program for ever, so there is a limit.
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
    std::shared_ptr<Thread> _thread;  // shared with the thread, which outlives this object if it hangs
};
