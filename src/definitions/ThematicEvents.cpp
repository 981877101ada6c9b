#include "definitions/ThematicEvents.h"

#include "engine/core/Fields.h"

using namespace definitions;

void ThematicEventModel::Visit(Fields& f) {
    f("Id", id)("LevelId", levelId)("StartDates", startDates)("Duration", duration);
    f("RequiredLevel", requiredLevel)("EventIcon", eventIcon)("LoaderEventBgImage", loaderEventBgImage);
    f("EventBackground", eventBackground)("EventColorBackground", eventColorBackground);
    f("EventColorGradient", eventColorGradient)("EventScrollGradient", eventScrollGradient);
    f("TermHeader", termHeader)("TermDescription", termDescription);
}

void ThematicEventsRankModel::Visit(Fields& f) {
    f("RankId", rankId)("QuestsCount", questsCount)("Reward", reward);
}

void ThematicEventsRanksSetModel::Visit(Fields& f) {
    f("_eventId", eventId)("_thematicEventsRankModels", ranks);
}

void ThematicEventsLeaderboardTierModel::Visit(Fields& f) {
    f("_tierId", tierId)("_tierPercentMin", tierPercentMin)("_tierPercentMax", tierPercentMax);
    f("_startEventPoints", startEventPoints)("_minutesPerQuestMin", minutesPerQuestMin);
    f("_minutesPerQuestMax", minutesPerQuestMax)("_reward", reward);
    f("_titleTerm", titleTerm)("_descTerm", descTerm);
}

void ThematicEventsLeaderboardModel::Visit(Fields& f) { f("_id", id)("_tiers", tiers); }
