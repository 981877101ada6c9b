#pragma once

#include "engine/entity/Entity.h"
#include "world/Managers.h"

namespace world {
class GameWorld;
}

namespace economy {

class IFinanceProcessor;

void IncreaseUpgradeCount(world::GameWorld& game);  // a manager was hired or got a level

// What a building shows of its managers: the best that can be done for any of them.
world::BuildingManagerUpgradeNotifierState GetNotifierState(world::GameWorld& game,
                                                            IFinanceProcessor& finance, Entity building);

}  // namespace economy
