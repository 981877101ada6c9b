#pragma once

#include "definitions/IReward.h"

namespace world {

// The player has it, but no counter tells him before he has opened them.
template<class Currency>
struct InClosedChests {
    double value;
};

struct UnseenRewards {  // of chests and without one: he has them, and wasn't told yet
    definitions::RewardList value;
};

}  // namespace world
