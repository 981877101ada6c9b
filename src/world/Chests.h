#pragma once

#include "definitions/IReward.h"

namespace world {

// The player has this money, but no counter shows it before the chests are opened.
template<class Currency>
struct InClosedChests {
    double value;
};

struct UnseenRewards {  // the player has them, from chests or elsewhere, but hasn't been told yet
    definitions::RewardList value;
};

}  // namespace world
