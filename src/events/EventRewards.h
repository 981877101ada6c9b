#pragma once

#include "definitions/Rewards.h"

#include <span>
#include <string>
#include <vector>

namespace definitions {
struct ThematicEventsRankModel;
}

namespace events {

// How the windows of an event show what a rank or a group brings.
double AmountOf(const definitions::IReward& reward);            // a chest is one
std::string PictureNameOf(const definitions::IReward& reward);  // an address of the assets

// In the order of the data. Some ranks bring nothing.
std::vector<const definitions::ThematicEventsRankModel*> RanksWithReward(
    std::span<const definitions::ThematicEventsRankModel> ranks);

// The last chest comes first, and all others lie in it: only one opens a window.
definitions::RewardList InOneChest(const definitions::RewardList& rewards);

}  // namespace events
