#pragma once

#include "definitions/IReward.h"

namespace world {

// The player has this money, but no counter shows it before the chests are opened.
template<class Currency>
struct InClosedChests {
    double value;
};

struct UnseenRewards {  // from chests or not: the player has them, but hasn't been told yet
    definitions::RewardList value;
};

}  // namespace world
