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
    int questsCount = 0;  // on the way to it
    Reward reward;        // the last rank has none
};

struct ThematicEventsRanksSetModel {
    void Visit(Fields& f);

    std::string eventId;
    std::vector<ThematicEventsRankModel> ranks;
};

// Other players have no names on the event's leaderboard, and no real scores: there is what they would have
// earned by now. This is a part of it, such as the best tenth.
struct ThematicEventsLeaderboardTierModel {
    void Visit(Fields& f);

    int tierId = 0;
    float tierPercentMin = 0;  // the best place of the tier
    float tierPercentMax = 0;
    int startEventPoints = 0;    // with which the others in it begin
    int minutesPerQuestMin = 0;  // how long the slowest of them takes for a quest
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
