#pragma once

#include "definitions/IReward.h"

#include <optional>
#include <vector>

namespace definitions {
struct ThematicEventsLeaderboardTierModel;
}
namespace foundation {
class TimeCheatPrevention;
}

namespace events {

class CurrentEvent;
class ThematicEventsLeaderboardController;
struct ThematicEventsPlayerLeaderboardData;

// A player's prizes from an event: for each rank and for their place, but not for pies that are left over.
class EventPrizes {
public:
    struct Prize {
        definitions::Reward reward;
        int rank = 0;                                                            // brought by this rank, or
        const definitions::ThematicEventsLeaderboardTierModel* group = nullptr;  // by this leaderboard group
    };

    EventPrizes(const CurrentEvent& event, const ThematicEventsLeaderboardController& leaderboard,
                const foundation::TimeCheatPrevention& trustedClock)
        : _event(event), _leaderboard(leaderboard), _trustedClock(trustedClock) {}

    // For the ranks in order, then for the group. Players who did nothing in the event have no group.
    std::vector<Prize> GetAllCurrentEventRewards() const;

    // The player's place, which no longer changes once the event has ended. None without a leaderboard.
    std::optional<ThematicEventsPlayerLeaderboardData> PlaceNow() const;

private:
    const definitions::ThematicEventsLeaderboardTierModel* Group() const;

    const CurrentEvent& _event;
    const ThematicEventsLeaderboardController& _leaderboard;
    const foundation::TimeCheatPrevention& _trustedClock;
};

}  // namespace events
