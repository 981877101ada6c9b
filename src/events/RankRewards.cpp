#include "events/RankRewards.h"

#include "definitions/ThematicEvents.h"

namespace events {

using namespace definitions;

std::vector<const ThematicEventsRankModel*> RanksWithReward(std::span<const ThematicEventsRankModel> ranks) {
    std::vector<const ThematicEventsRankModel*> found;
    for (const ThematicEventsRankModel& rank : ranks) {
        if (rank.reward) {
            found.push_back(&rank);
        }
    }
    return found;
}

}  // namespace events
