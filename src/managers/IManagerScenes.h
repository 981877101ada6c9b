#pragma once

#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

#include <vector>

namespace managers {

// Shows on the farm what new managers mean. Each promise is done when the player is back.
class IManagerScenes {
public:
    // One scene for each of their buildings. The player can leave them all with one tap.
    virtual Promise<> Introduce(std::vector<Entity> managers) = 0;

    // A building has reached its next step, maybe as a reward.
    virtual Promise<> ShowStep(Entity building, int level, bool isRewarded) = 0;

protected:
    ~IManagerScenes() = default;
};

}  // namespace managers
