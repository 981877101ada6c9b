#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"

#include <span>
#include <string_view>
#include <type_traits>

namespace shell {

// Is told when the game can't go on: a start, a load or a change of levels has failed.
class IStartFailure {
public:
    virtual ~IStartFailure() = default;
    virtual void StartFailed(std::string_view step, std::exception_ptr error) = 0;
};

// One line of a start's table: a function that takes what it needs, and returns a promise if it takes time.
// It may take everything that a constructor may take.
//
//     Promise<> ShowLoader(LoaderController& loader) { return loader.ShowLoader(); }
//     void FindTown(CampaignService& campaign, Maybe<IShopNews> news) { ... }
//
//     constexpr StartStep steps[] = {Step<ShowLoader>("Loader"), Step<FindTown>("Town")};
struct StartStep {
    std::string_view name;
    Promise<> (*run)(Scope& scope);
};

template<auto function>
constexpr StartStep Step(std::string_view name) {
    return {name, [](Scope& scope) -> Promise<> {
                if constexpr (std::is_void_v<decltype(CallWith(scope, function))>) {
                    CallWith(scope, function);
                    return {};
                } else {
                    return CallWith(scope, function);
                }
            }};
}

// Runs the steps one after another. After a failure no other step runs, and the promise stays pending.
Promise<> RunSteps(Lifetime& visit, Scope& scope, std::span<const StartStep> steps);

}  // namespace shell
