#pragma once

#include "definitions/Prices.h"
#include "engine/entity/Entity.h"
#include "world/Managers.h"

namespace world {
class GameWorld;
}

namespace economy {

class IFinanceProcessor;

// What the manager's next level costs: cards of that manager, and a price, with the discount if there is one.
std::shared_ptr<const definitions::ManagersCardPrice> UpgradeCardsOf(Entity manager);
definitions::Price UpgradePriceOf(Entity manager);
bool CanUpgrade(IFinanceProcessor& finance, Entity manager);  // now: both can be paid

// How many more of the manager's cards the player needs to reach the last level.
int CardsToTheTop(Entity manager);

void IncreaseUpgradeCount(world::GameWorld& game);  // a manager was hired or got a level

// The mark for a building's managers: the best that can be done for any of them.
world::BuildingManagerUpgradeNotifierState GetNotifierState(world::GameWorld& game,
                                                            IFinanceProcessor& finance, Entity building);

}  // namespace economy
