#include "towns/SureRewards.h"

#include "chests/ChestContents.h"
#include "chests/ChestForecast.h"
#include "definitions/Levels.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "engine/core/IsAny.h"

#include <algorithm>

using namespace definitions;

namespace towns {

namespace {

using Lines = std::vector<SureReward>;

bool ShareLine(const IReward& one, const IReward& other) {
    if (typeid(one) != typeid(other)) {
        return false;
    }
    const auto* cards = dynamic_cast<const ManagersCardReward*>(&one);
    return cards ? cards->managerId == static_cast<const ManagersCardReward&>(other).managerId
                 : LookOf(one).hasPlainCard && one.ViewId() == other.ViewId();
}

SureReward& LineOf(Lines& lines, const Reward& reward) {
    const auto line = std::ranges::find_if(
        lines, [&reward](const SureReward& one) { return !one.cards && ShareLine(*one.one, *reward); });
    return line == lines.end() ? lines.emplace_back(SureReward{.one = reward}) : *line;
}

SureReward& LineOf(Lines& lines, ManagerCardType cards) {
    const auto line =
        std::ranges::find_if(lines, [cards](const SureReward& one) { return one.cards == cards; });
    return line == lines.end()
               ? lines.emplace_back(SureReward{std::make_shared<ManagersCardReward>(), cards, {}})
               : *line;
}

void Add(Lines& lines, const Reward& reward) {
    if (LookOf(*reward).hasPlainCard || IsAny<ChestReward, ManagersCardReward>(*reward)) {
        LineOf(lines, reward).count.min += AmountOf(*reward);
    }
}

void Add(Lines& lines, const ChestConditional& rule) {
    if (const auto* given = dynamic_cast<const RewardChestConditional*>(&rule)) {
        for (const Reward& reward : given->reward) {
            Add(lines, reward);
        }
    } else if (const Reward money = chests::MoneyOf(rule)) {
        LineOf(lines, money).count.Add(rule);
    }
}

bool HoldsCollectionCards(const ChestReward& chest) {
    return std::ranges::any_of(chest.conditionals,
                               [](const auto& rule) { return IsAny<CollectionItemChestConditional>(*rule); });
}

}  // namespace

std::vector<SureReward> SureRewardsOf(const LevelModel& level, bool isFirstTime,
                                      std::span<const int> questsOver,
                                      const chests::ChestForecast& forecast) {
    Lines lines;
    for (const Reward& reward : level.GetCompleteRewards(isFirstTime)) {
        Add(lines, reward);
    }
    for (const definitions::Quest& quest : level.globalQuests) {
        if (std::ranges::count(questsOver, quest.id) > 0) {
            continue;
        }
        const auto* chest = dynamic_cast<const ChestReward*>(quest.reward.get());
        if (chest && !HoldsCollectionCards(*chest)) {
            for (const auto& [kind, cards] : forecast.ManagersIn(*chest, level.id)) {
                if (cards.min > 0) {
                    LineOf(lines, kind).count.Add(cards);
                }
            }
            for (const auto& rule : chest->conditionals) {
                Add(lines, *rule);
            }
        } else if (quest.reward) {
            Add(lines, quest.reward);
        }
    }
    return lines;
}

}  // namespace towns
