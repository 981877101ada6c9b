#include "events/EventPrizes.h"

#include "definitions/ThematicEvents.h"
#include "engine/core/FindIn.h"
#include "engine/core/Needs.h"
#include "events/CurrentEvent.h"
#include "events/RankRewards.h"
#include "events/ThematicEventsLeaderboardController.h"
#include "foundation/TimeCheatPrevention.h"
#include "world/Player.h"

#include <algorithm>

namespace events {

using definitions::ThematicEventsLeaderboardTierModel;

std::vector<EventPrizes::Prize> EventPrizes::GetAllCurrentEventRewards() const {
    std::vector<Prize> prizes;
    for (const definitions::ThematicEventsRankModel* one : RanksWithReward(_event.Ranks())) {
        if (std::ssize(prizes) >= _event.Rank().currentRank) {
            break;
        }
        prizes.push_back({.reward = one->reward, .rank = one->rankId});
    }
    if (const ThematicEventsLeaderboardTierModel* group = Group(); group && group->reward) {
        prizes.push_back({.reward = group->reward, .group = group});
    }
    return prizes;
}

std::optional<ThematicEventsPlayerLeaderboardData> EventPrizes::PlaceNow() const {
    const auto* event = _event.Get();
    if (!event) {
        return {};
    }
    const DateTime now = _trustedClock.GetDateTimeUTC();
    return _leaderboard.GetCurrentLeaderboardPlayerData(std::min(now, event->startDate + event->duration));
}

// Players who have hardly begun the event get no prize for their place on the leaderboard.
const ThematicEventsLeaderboardTierModel* EventPrizes::Group() const {
    const world::ThematicEventsRank rank = _event.Rank();
    const bool hasPlayed =
        rank.currentRank > 1 || (rank.currentRank == 1 && rank.rankQuestsCompletedCount > 0);
    const auto place = hasPlayed ? PlaceNow() : std::nullopt;
    if (!place) {
        return nullptr;
    }
    const auto tiers = _event.Tiers();
    return FindIn(tiers, place->tierId, &ThematicEventsLeaderboardTierModel::tierId);
}

}  // namespace events

template<>
Type Describe<events::EventPrizes>() {
    using namespace events;
    return Class<EventPrizes>("Events.EventPrizes")
        .Needs<CurrentEvent, ThematicEventsLeaderboardController, foundation::TimeCheatPrevention>();
}
