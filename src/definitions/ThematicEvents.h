#pragma once

#include "definitions/IReward.h"
#include "engine/core/DateTime.h"

class Fields;

namespace definitions {

// An event with a town of its own, which comes back on each of its dates.
struct ThematicEventModel {
    void Visit(Fields& f);

    std::string id;
    int levelId = 0;
    std::vector<DateTime> startDates;  // when it begins
    Duration duration;                 // how long it lasts
    int requiredLevel = 0;             // the town that a player must have reached
    std::string eventIcon;
    std::string loaderEventBgImage;
    std::string eventBackground;
    std::string eventColorBackground;
    std::string eventColorGradient;
    std::string eventScrollGradient;
    std::string termHeader;
    std::string termDescription;
};

struct ThematicEventsRankModel {
    void Visit(Fields& f);

    int rankId = 0;
    int questsCount = 0;  // how many quests lead to it from the rank before
    Reward reward;        // the last rank has none
};

struct ThematicEventsRanksSetModel {
    void Visit(Fields& f);

    std::string eventId;
    std::vector<ThematicEventsRankModel> ranks;
};

// The event's leaderboard has no real scores of other players: it assumes how fast they finish quests. A tier
// is a part of it, such as the top tenth.
struct ThematicEventsLeaderboardTierModel {
    void Visit(Fields& f);

    int tierId = 0;
    float tierPercentMin = 0;  // the best place of the tier
    float tierPercentMax = 0;
    int startEventPoints = 0;    // which the other players in it begin with
    int minutesPerQuestMin = 0;  // how long the slowest of them takes for one quest
    int minutesPerQuestMax = 0;  // and the fastest
    Reward reward;
    std::string titleTerm;
    std::string descTerm;
};

struct ThematicEventsLeaderboardModel {
    void Visit(Fields& f);

    std::string id;
    std::vector<ThematicEventsLeaderboardTierModel> tiers;  // the worst first
};

}  // namespace definitions
