#pragma once

#include "engine/core/Promise.h"

#include <memory>

namespace world {
struct UnclaimedIncome;
}

namespace welcome {

// What the states of a level need for a player who was away.
class IWelcomeBack {
public:
    using Model = std::shared_ptr<const world::UnclaimedIncome>;
    virtual ~IWelcomeBack() = default;

    virtual void CalculateGlobalTimers() = 0;
    // Lets the absence pass, and adds its earnings to the unclaimed ones; null when there are none.
    virtual Model Calculate() = 0;
    virtual Model Unclaimed() const = 0;
    virtual void LetPass() = 0;  // lets timers and absence pass without a window: nothing is claimed

    // Done when the player has taken what is offered and the window is gone; at once if there is nothing.
    virtual Promise<> OpenAndWaitForClose(Model model) = 0;
    virtual void Close() = 0;
};

}  // namespace welcome
