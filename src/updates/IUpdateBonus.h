#pragma once

#include "definitions/IReward.h"
#include "engine/core/Promise.h"

namespace updates {

// Tells a player in a town what an update of the game has brought.
class IUpdateBonus {
public:
    virtual ~IUpdateBonus() = default;

    // Only shows the rewards. Done when the player has closed the dialog.
    virtual Promise<> ShowDialog(std::string titleTerm, std::string descTerm,
                                 definitions::RewardList rewards) = 0;
};

}  // namespace updates
