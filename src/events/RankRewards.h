#pragma once

#include "definitions/IReward.h"

#include <span>
#include <vector>

namespace definitions {
struct ThematicEventsRankModel;
}

namespace events {

// Only the ranks that bring something, in the order of the data.
std::vector<const definitions::ThematicEventsRankModel*> RanksWithReward(
    std::span<const definitions::ThematicEventsRankModel> ranks);

}  // namespace events
