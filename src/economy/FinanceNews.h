#pragma once

#include "definitions/Prices.h"
#include "engine/core/Signal.h"

#include <string>

class BigInt;

namespace economy {

// Signals about money, cards and managers, for statistics.
struct FinanceNews {
    // Raised before the balance changes.
    struct Currency {
        Signal<double, double> spent;                  // how much, and what is left
        Signal<double, double, std::string> received;  // how much, the new balance, and the reward's picture
    };
    Currency hard;
    Currency pie;

    Signal<BigInt, BigInt, std::string> idleTimeReward;  // coins, the new balance, the reward's class

    // Raised after the count has changed.
    struct ManagersCards {
        std::string placementType;  // "Main", or "LTE" in a town that is there for a limited time
        std::string managerId;
        int increment;
        int value;  // how many there are now
        int level;
    };
    Signal<ManagersCards> managersCardsReceived;
    Signal<ManagersCards> managersCardsSpent;

    Signal<std::string, int, std::string, definitions::Price>
        managerUpgraded;  // the manager's id, the new level, "manager", the price
};

}  // namespace economy
