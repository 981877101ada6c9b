#pragma once

#include "definitions/Managers.h"

#include <string>
#include <vector>

namespace world {

// Each manager has an entity, even if the player has no card of that manager.
struct Manager {
    std::string id;
    int level;  // 0: not hired yet
    std::vector<definitions::ContentFilterType> contentFilterTypes;
};
struct ManagerDefinition {
    const definitions::ManagerModel* model;
};
struct CountCards {  // not spent yet
    int value;
};
struct ManagerUpgradePrice {
    std::shared_ptr<const definitions::PieCurrencyPrice> value;
};

struct CollectedManagersUpgrades {  // in this city
    int value;
};
struct ManagerUpgradePriceDiscountPurchased {};

// On the buildings.
struct AutomationManager {
    std::string id;
    int targetLevelForPurchase;  // the manager's level from which automation can be bought
};
struct OtherManagers {
    std::vector<std::string> ids;
};
struct ManagerMultiplierIncome {
    float currentValue;
};
struct ManagerAutomationLevelPrice {  // in coins; computed once, and then stays
    double value;
};
struct Automation {};

// The mark for a building's managers: nothing to do, money is missing, or something can be bought.
enum class BuildingManagerUpgradeNotifierState { NotAvailable, PartialAvailable, Available };

}  // namespace world
