#pragma once

#include "definitions/Managers.h"

#include <string>
#include <vector>

namespace world {

// An entity for each manager there is, also for those nobody has a card of.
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
    int targetLevelForPurchase;  // that he needs
};
struct OtherManagers {
    std::vector<std::string> ids;
};
struct ManagerMultiplierIncome {
    float currentValue;
};
struct ManagerAutomationLevelPrice {  // in coins; stays what it was when it was computed first
    double value;
};
struct Automation {};

// What a building shows of its managers: nothing to do, money is missing, something can be bought.
enum class BuildingManagerUpgradeNotifierState { NotAvailable, PartialAvailable, Available };

}  // namespace world
