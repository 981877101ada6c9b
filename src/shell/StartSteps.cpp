#include "shell/StartSteps.h"

namespace shell {

Promise<> RunSteps(Lifetime&, Scope& scope, std::span<const StartStep> steps) {
    for (const StartStep& step : steps) {
        std::exception_ptr error;
        try {
            co_await step.run(scope);
        } catch (...) {  // also when it was cancelled: nobody else would tell the player
            error = std::current_exception();
        }
        if (error) {
            Argument<IStartFailure>::Take(scope).StartFailed(step.name, error);
            co_await Deferred<>().Get();
        }
    }
}

}  // namespace shell
