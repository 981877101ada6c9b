#include "events/Classes.h"

#include "engine/core/Type.h"

namespace events {

class CurrentEvent;
class EndSimpleRatingEventGameState;
class EndSimpleRatingEventView;
class EnterSimpleRatingEventGameState;
class EnterSimpleRatingEventView;
class EventCalendar;
class EventIntroduction;
class EventJourney;
class EventPrizes;
class EventRemoval;
class EventReturn;
class ExitSimpleRatingEventGameState;
class ExitSimpleRatingEventView;
class FinalRewardRatingEventGameState;
class FinalRewardSimpleRatingEventView;
class LateQuests;
class RankMainSimpleRatingEventItem;
class RankProgress;
class RankRows;
class RankSimpleRatingEventController;
class RankSimpleRatingEventGameState;
class RankSimpleRatingEventView;
class SimpleEventRankItemView;
class SimpleEventRewardItemView;
class ThematicEventController;
class ThematicEventItemController;
class ThematicEventItemView;
class ThematicEventTriggerSystem;
class ThematicEventsLeaderboardController;
struct EventNews;

}  // namespace events

TypeList events::Classes() {
    return TypeList()
        .Add<EventNews>()
        .Add<CurrentEvent, EventPrizes, EventCalendar, EventRemoval, EventJourney, EventReturn, LateQuests,
             EventIntroduction>()
        .Add<ThematicEventsLeaderboardController, ThematicEventTriggerSystem, ThematicEventController>()
        .Add<ThematicEventItemController, RankSimpleRatingEventController, RankRows>()
        .Add<EnterSimpleRatingEventGameState, FinalRewardRatingEventGameState>()
        .Add<ExitSimpleRatingEventGameState, EndSimpleRatingEventGameState, RankSimpleRatingEventGameState>();
}

TypeList events::Components() {
    return TypeList()
        .Add<EnterSimpleRatingEventView, FinalRewardSimpleRatingEventView, RankMainSimpleRatingEventItem,
             SimpleEventRewardItemView>()
        .Add<ThematicEventItemView, ExitSimpleRatingEventView, EndSimpleRatingEventView>()
        .Add<RankSimpleRatingEventView, SimpleEventRankItemView, RankProgress>();
}
