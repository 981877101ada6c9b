#pragma once

#include "definitions/Rewards.h"

#include <span>
#include <string>
#include <vector>

namespace definitions {
struct ThematicEventsRankModel;
}

namespace events {

// How much of a reward the windows of an event show. A chest is one.
double AmountOf(const definitions::IReward& reward);

// In the order of the data. Some ranks bring nothing.
std::vector<const definitions::ThematicEventsRankModel*> RanksWithReward(
    std::span<const definitions::ThematicEventsRankModel> ranks);

// The last chest comes first, and all others lie in it: only one opens a window.
definitions::RewardList InOneChest(const definitions::RewardList& rewards);

}  // namespace events
