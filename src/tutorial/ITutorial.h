#pragma once

#include "engine/core/Promise.h"

namespace tutorial {

// How far the player is in the tutorial.
class ITutorial {
public:
    virtual ~ITutorial() = default;

    virtual void Start() = 0;  // when the player has been welcomed; later calls do nothing
    virtual void Stop() = 0;   // for good, when the player leaves the town

    virtual bool IsPassed() const = 0;
    virtual bool HasActiveStep() const = 0;
    virtual bool HasGreeting() const = 0;   // somebody still has to welcome the player to this town
    virtual Promise<> StepsFinished() = 0;  // at once when there is none
    virtual void Skip() = 0;                // as if the player had been through it
};

}  // namespace tutorial
