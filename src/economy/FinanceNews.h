#pragma once

#include "definitions/Prices.h"
#include "engine/core/Signal.h"

#include <string>

class BigInt;

namespace economy {

// What statistics hear of the money that players care about most.
struct FinanceNews {
    // Raised before the balance changes.
    struct Currency {
        Signal<double, double> spent;  // how much, and what is left
        Signal<double, double, std::string>
            received;  // how much, what there is then, and the reward's picture
    };
    Currency hard;
    Currency pie;

    Signal<BigInt, BigInt, std::string> idleTimeReward;  // coins, what there is now, the reward's class

    // Raised after the count has changed.
    struct ManagersCards {
        std::string placementType;  // "Main", or "LTE" in a town that is there for a limited time
        std::string managerId;
        int increment;
        int value;  // that there are now
        int level;
    };
    Signal<ManagersCards> managersCardsReceived;
    Signal<ManagersCards> managersCardsSpent;

    Signal<std::string, int, std::string, definitions::Price>
        managerUpgraded;  // who, to which level, "manager"
};

}  // namespace economy
