#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/entity/Entity.h"

namespace economy {

class BuildingParamController;
class BuildingUpgradePriceUpdateSystem;
class IFinanceProcessor;
class IPurchaseTracker;
class ISaver;
enum class Deal;

// A building has entered its next step.
struct BuildingUpgraded {
    Entity building;
    int level;
    definitions::Price price;    // of the offer that led to it
    definitions::Reward reward;  // a FreeReward when there is none
};

// Sells buildings and their levels for coins. Effects and sounds listen to the signals.
class BuildingsUpgradeController {
public:
    BuildingsUpgradeController(Lifetime& life, IFinanceProcessor& finance, IPurchaseTracker& purchases,
                               BuildingParamController& params, BuildingUpgradePriceUpdateSystem& prices,
                               ISaver& saver);

    // Refused when there is nothing to buy.
    Promise<Deal> OpenBuilding(Entity building);
    Promise<Deal> BuyUpgrade(Entity building);

    void AddUpgrades(Entity building, int additionalUpgrades);  // for free, up to the highest level

    Signal<Entity> buildingOpened;
    Signal<BuildingUpgraded> stepReached;

    Lifetime& life;

private:
    void Open(Entity building);
    void SetLevel(Entity building, int level);

    IFinanceProcessor& _finance;
    IPurchaseTracker& _purchases;
    BuildingParamController& _params;
    BuildingUpgradePriceUpdateSystem& _prices;
    ISaver& _saver;
};

}  // namespace economy
