#include "events/RankRewards.h"

#include "definitions/Chests.h"
#include "definitions/ThematicEvents.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <ranges>

namespace events {

using namespace definitions;

namespace {

template<class... Rewards>
const double* AmountIfAny(const IReward& reward) {
    const double* amount = nullptr;
    const auto look = [&](const auto* one) {
        if (one) {
            amount = &one->Amount();
        }
    };
    (look(dynamic_cast<const Rewards*>(&reward)), ...);
    return amount;
}

}  // namespace

double AmountOf(const IReward& reward) {
    if (IsAny<ChestReward>(reward)) {
        return 1;
    }
    if (const auto* score = dynamic_cast<const ThematicEventScoreReward*>(&reward)) {
        return score->Amount().ToDouble();
    }
    if (const double* amount =
            AmountIfAny<HardCurrencyReward, PieCurrencyReward, EventPieCurrencyReward, SoftCurrencyReward>(
                reward)) {
        return *amount;
    }
    LogError("Card view representation for IReward type '" + reward.ToString() + "' not supported");
    return 0;
}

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
