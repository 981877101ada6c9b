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

}  // namespace events
