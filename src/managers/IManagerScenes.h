#pragma once

#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

namespace managers {

// Shows on the farm what a new manager means. Each is done when the player is back.
class IManagerScenes {
public:
    virtual bool CanMeetAnimal(Entity manager) const = 0;
    virtual Promise<> MeetAnimal(Entity manager) = 0;
    virtual Promise<> ShowMultiplier(Entity manager, float from, float to) = 0;

    // A building has reached its next step, maybe for a reward.
    virtual Promise<> ShowStep(Entity building, int level, bool isRewarded) = 0;

protected:
    ~IManagerScenes() = default;
};

}  // namespace managers
