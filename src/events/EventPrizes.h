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

// What a player takes home from an event: something for each rank, and something for his place, but nothing
// for pies that are left over.
class EventPrizes {
public:
    struct Prize {
        definitions::Reward reward;
        int rank = 0;                                                            // that brought it, or
        const definitions::ThematicEventsLeaderboardTierModel* group = nullptr;  // the group of his place
    };

    EventPrizes(const CurrentEvent& event, const ThematicEventsLeaderboardController& leaderboard,
                const foundation::TimeCheatPrevention& trustedClock)
        : _event(event), _leaderboard(leaderboard), _trustedClock(trustedClock) {}

    // The ranks from the first on, then the group. Who has done nothing in the event belongs to none.
    std::vector<Prize> GetAllCurrentEventRewards() const;

    // Nobody gains or loses anything after the end. None when there is nobody to compare with.
    std::optional<ThematicEventsPlayerLeaderboardData> PlaceNow() const;

private:
    const definitions::ThematicEventsLeaderboardTierModel* Group() const;

    const CurrentEvent& _event;
    const ThematicEventsLeaderboardController& _leaderboard;
    const foundation::TimeCheatPrevention& _trustedClock;
};

}  // namespace events
