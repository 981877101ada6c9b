#pragma once

#include "engine/core/Promise.h"

namespace world {

// An object of a level that has work to do before the player can begin. The table of the level's start says
// when its turn comes.
class ILevelStart {
public:
    virtual ~ILevelStart() = default;
    virtual Promise<> Initialize() = 0;
};

}  // namespace world
