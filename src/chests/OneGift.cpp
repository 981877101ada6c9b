#include "chests/OneGift.h"

#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "engine/core/IsAny.h"

#include <algorithm>
#include <ranges>

namespace chests {

using namespace definitions;

Reward OneGift(RewardList rewards) {
    const auto last = std::ranges::find_if(rewards | std::views::reverse,
                                           [](const Reward& reward) { return IsAny<ChestReward>(*reward); });
    if (rewards.empty()) {
        return nullptr;
    }
    if (last == rewards.rend()) {
        auto pack = std::make_shared<PackReward>();
        pack->rewards = std::move(rewards);
        return pack;
    }
    if (rewards.size() == 1) {
        return rewards.front();
    }
    auto opened = std::make_shared<ChestReward>(static_cast<const ChestReward&>(**last));
    rewards.erase(std::next(last).base());
    std::vector<std::shared_ptr<const ChestConditional>> others{
        std::make_shared<RewardChestConditional>(std::move(rewards))};
    opened->additionalRewards.push_back(
        std::make_shared<ChestReward>(opened->term, opened->viewId, std::move(others)));
    return opened;
}

}  // namespace chests
