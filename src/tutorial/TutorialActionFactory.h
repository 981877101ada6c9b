#pragma once

#include "definitions/TutorialActions.h"
#include "engine/core/Promise.h"

class Scope;

namespace tutorial {

// Does what the steps of the tutorial and the hints say.
class TutorialActionFactory {
public:
    explicit TutorialActionFactory(Scope& scope) : _scope(scope) {}

    // Ends with the lifetime. Cancelled when the rest of the step is not wanted.
    Promise<> Execute(Lifetime& step, const definitions::ITutorialActionNode& action);

private:
    Scope& _scope;
};

}  // namespace tutorial
