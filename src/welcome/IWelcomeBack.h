#pragma once

#include "engine/core/Promise.h"

#include <memory>

namespace welcome {
struct WelcomeBackModel;
}

namespace welcome {

// What the states of a level want for a player who was away.
class IWelcomeBack {
public:
    using Model = std::shared_ptr<const WelcomeBackModel>;
    virtual ~IWelcomeBack() = default;

    virtual void CalculateGlobalTimers() = 0;
    virtual Model Calculate() = 0;  // lets the absence pass; null when it was too short to earn anything

    // Done when the player has taken what is offered and the window is gone; at once if there is nothing.
    virtual Promise<> OpenAndWaitForClose(Model model) = 0;
    virtual void Close() = 0;
};

}  // namespace welcome
