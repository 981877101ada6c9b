#pragma once

#include "engine/core/Promise.h"

#include <span>
#include <string_view>

namespace shell {

// Is told when the game can't go on: a start, a load or a change of levels has failed.
class IStartFailure {
public:
    virtual ~IStartFailure() = default;
    virtual void StartFailed(std::string_view step, std::exception_ptr error) = 0;
};

// One line of a start's table. The table is complete before the game is: a step that nobody has written yet
// has only its name.
template<class S>
struct StartStep {
    std::string_view name;
    Promise<> (S::*run)() = nullptr;
};

// Runs the steps one after another. After one that fails there is no other, and the promise stays pending.
template<class S>
Promise<> RunSteps(Lifetime&, S& owner, std::span<const StartStep<S>> steps, IStartFailure& failure) {
    for (const StartStep<S>& step : steps) {
        if (!step.run) {
            continue;
        }
        std::exception_ptr error;
        try {
            co_await (owner.*step.run)();
        } catch (const std::exception&) {
            error = std::current_exception();
        }
        if (error) {
            failure.StartFailed(step.name, error);
            co_await Deferred<>().Get();
        }
    }
}

}  // namespace shell
