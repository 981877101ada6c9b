#include "events/RankRewards.h"

#include "definitions/ThematicEvents.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"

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

RewardList InOneChest(const RewardList& rewards) {
    RewardList chests;
    RewardList others;
    for (const Reward& reward : rewards) {
        (IsAny<ChestReward>(*reward) ? chests : others).push_back(reward);
    }
    if (!chests.empty()) {
        auto opened = std::make_shared<ChestReward>(static_cast<const ChestReward&>(*chests.back()));
        opened->additionalRewards.insert(opened->additionalRewards.end(), chests.begin(), chests.end() - 1);
        others.insert(others.begin(), std::move(opened));
    }
    return others;
}

}  // namespace events
