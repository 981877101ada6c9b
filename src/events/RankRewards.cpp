#include "events/RankRewards.h"

#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "definitions/ThematicEvents.h"
#include "engine/core/IsAny.h"

#include <algorithm>
#include <ranges>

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

RewardList InOneChest(RewardList rewards) {
    const auto last = std::ranges::find_if(rewards | std::views::reverse,
                                           [](const Reward& reward) { return IsAny<ChestReward>(*reward); });
    if (last == rewards.rend()) {
        return rewards;
    }
    auto opened = std::make_shared<ChestReward>(static_cast<const ChestReward&>(**last));
    rewards.erase(std::next(last).base());
    std::vector<std::shared_ptr<const ChestConditional>> others{
        std::make_shared<RewardChestConditional>(std::move(rewards))};
    opened->additionalRewards.push_back(
        std::make_shared<ChestReward>(opened->term, opened->viewId, std::move(others)));
    return {std::move(opened)};
}

}  // namespace events
