#pragma once

#include "engine/core/Signal.h"

#include <string>

namespace events {

// News about thematic events, for statistics.
struct EventNews {
    struct Finish {
        std::string modelId;
        int levelId = 0;
        float leaderboardPercent = 0;  // the share of players who are as good or better
        int rank = 0;
        int completedQuests = 0;
    };
    Signal<std::string, int> started;  // for the first time: the event, and the town that the player leaves
    Signal<Finish> finished;           // raised while the event's progress still exists
};

}  // namespace events
