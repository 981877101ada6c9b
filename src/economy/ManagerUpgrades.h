#pragma once

#include "definitions/Prices.h"
#include "engine/entity/Entity.h"
#include "world/Managers.h"

namespace world {
class GameWorld;
}

namespace economy {

class IFinanceProcessor;

// What the manager's next level costs: cards of his, and a price. Somebody who was promised a discount pays
// that.
std::shared_ptr<const definitions::ManagersCardPrice> UpgradeCardsOf(Entity manager);
definitions::Price UpgradePriceOf(Entity manager);
bool CanUpgrade(IFinanceProcessor& finance, Entity manager);  // now, with cards and price

// Beside those that the player holds: how many of his cards it takes to the last level.
int CardsToTheTop(Entity manager);

void IncreaseUpgradeCount(world::GameWorld& game);  // a manager was hired or got a level

// What a building shows of its managers: the best that can be done for any of them.
world::BuildingManagerUpgradeNotifierState GetNotifierState(world::GameWorld& game,
                                                            IFinanceProcessor& finance, Entity building);

}  // namespace economy
