#pragma once

#include "definitions/Rewards.h"
#include "engine/core/Promise.h"

namespace progression {

// What an update of the game brings to a player in a town.
class IUpdateBonus {
public:
    virtual ~IUpdateBonus() = default;

    virtual void SkipTutorial() = 0;

    // Only shows the rewards. Done when the player has closed it.
    virtual Promise<> ShowDialog(std::string titleTerm, std::string descTerm,
                                 definitions::RewardList rewards) = 0;
};

}  // namespace progression
