#include "events/ThematicEventsLeaderboardController.h"

#include "chests/ChestContents.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "definitions/ThematicEvents.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "events/CurrentEvent.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <limits>

namespace events {

using namespace definitions;

namespace {

// The quests that a player would have done by now at so many minutes for each. At 0 minutes there are none.
std::span<const Quest> DoneBy(float minutes, int minutesPerQuest, const LevelModel& town) {
    if (minutes <= 0 || minutesPerQuest <= 0) {
        return {};
    }
    const float all = static_cast<float>(town.globalQuests.size());
    const float done = std::min(minutes / static_cast<float>(minutesPerQuest), all);
    return std::span(town.globalQuests).first(static_cast<std::size_t>(done));
}

int ToInt(const BigInt& number) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<double>(number.ToDouble(), Limits::min(), Limits::max()));
}

// The player's place on the leaderboard, in percent from the top.
float PercentOf(const BigInt& score, const BigInt& low, const BigInt& high,
                std::span<const ThematicEventsLeaderboardTierModel> tiers, std::size_t tier) {
    const float best = tiers[tier].tierPercentMin;
    const float worst = tiers[tier].tierPercentMax;
    if (high <= low) {
        return best;
    }
    if (score <= low) {
        return worst;
    }
    const float percent = worst - (worst - best) * static_cast<float>(Ratio(score - low, high - low));
    if (percent <= 0) {
        return tiers.back().tierPercentMin;
    }
    return percent > 100 ? tiers.front().tierPercentMax : percent;
}

}  // namespace

std::optional<ThematicEventsPlayerLeaderboardData>
ThematicEventsLeaderboardController::GetCurrentLeaderboardPlayerData(DateTime now) const {
    const Tiers tiers = _event.Tiers();
    if (tiers.empty()) {
        return {};
    }
    const world::CurrentThematicEvent* event = _event.Get();
    const LevelModel* town = TownOf(event->levelId);
    if (!town) {
        LogError(
            "[ThematicEventsLeaderboardController] Error! Trying to get Leaderboard Player Data for "
            "unknown event with Id = " +
            std::to_string(event->levelId));
        return ThematicEventsPlayerLeaderboardData{.tierId = tiers.front().tierId};
    }
    const auto minutes = static_cast<float>((now - event->startDate).TotalSeconds() / 60);
    const BigInt score = world::ValueOf<world::ThematicEventScore>(_game);
    std::size_t tier = tiers.size() - 1;
    Bounds bounds = BoundsOf(tiers, tier, *town, minutes);
    while (tier > 0 && score < bounds.low && score < bounds.high) {
        bounds = BoundsOf(tiers, --tier, *town, minutes);
    }
    return ThematicEventsPlayerLeaderboardData{
        .tierId = tiers[tier].tierId,
        .percent = PercentOf(score, bounds.low, bounds.high, tiers, tier),
        .nextTierScore = ToInt(bounds.high - score),
    };
}

const LevelModel* ThematicEventsLeaderboardController::TownOf(int levelId) const {
    const LevelModel* town = _definitions.Find(&LevelModel::id, levelId);
    return town && town->levelType == LevelType::ThematicEvent ? town : nullptr;
}

// A tier reaches up to where the next one begins.
ThematicEventsLeaderboardController::Bounds ThematicEventsLeaderboardController::BoundsOf(
    Tiers tiers, std::size_t tier, const LevelModel& town, float minutes) const {
    const auto& here = tiers[tier];
    const auto& above = tiers[std::min(tier + 1, tiers.size() - 1)];
    return {SumEventScoreByQuests(DoneBy(minutes, here.minutesPerQuestMin, town)) + here.startEventPoints,
            SumEventScoreByQuests(DoneBy(minutes, here.minutesPerQuestMax, town)) + above.startEventPoints};
}

BigInt ThematicEventsLeaderboardController::SumEventScoreByQuests(std::span<const Quest> quests) const {
    BigInt sum;
    for (const Quest& quest : quests) {
        const auto* chest = dynamic_cast<const ChestReward*>(quest.reward.get());
        if (!chest) {
            continue;
        }
        for (const Reward& reward : chests::GetRewards(*chest, {_game, _definitions, _random})) {
            if (const auto* score = dynamic_cast<const ThematicEventScoreReward*>(reward.get())) {
                sum += score->Amount();
            }
        }
    }
    return sum;
}

}  // namespace events

template<>
Type Describe<events::ThematicEventsLeaderboardController>() {
    return Class<events::ThematicEventsLeaderboardController>("Events.ThematicEventsLeaderboardController")
        .Needs<world::GameWorld, events::CurrentEvent, shell::DefinitionsHolder, IRandom>();
}
