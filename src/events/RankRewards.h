#pragma once

#include "definitions/IReward.h"

#include <span>
#include <vector>

namespace definitions {
struct ThematicEventsRankModel;
}

namespace events {

// In the order of the data. Some ranks bring nothing.
std::vector<const definitions::ThematicEventsRankModel*> RanksWithReward(
    std::span<const definitions::ThematicEventsRankModel> ranks);

// All of them in the last chest, so that the player takes out everything at once. Without one they stay as
// they are.
definitions::RewardList InOneChest(definitions::RewardList rewards);

}  // namespace events
