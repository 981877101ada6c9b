#include "events/Classes.h"

#include "engine/core/Type.h"

namespace events {

class CurrentEvent;
class EnterSimpleRatingEventGameState;
class EnterSimpleRatingEventView;
class EventCalendar;
class EventEnding;
class EventJourney;
class EventPrizes;
class FinalRewardRatingEventGameState;
class FinalRewardSimpleRatingEventView;
class RankMainSimpleRatingEventItem;
class SimpleEventRewardItemView;
class ThematicEventController;
class ThematicEventTriggerSystem;
class ThematicEventsLeaderboardController;
struct EventNews;

}  // namespace events

TypeList events::Classes() {
    return TypeList()
        .Add<EventNews>()
        .Add<CurrentEvent, EventPrizes, EventCalendar, EventEnding, EventJourney>()
        .Add<ThematicEventsLeaderboardController, ThematicEventTriggerSystem, ThematicEventController>()
        .Add<EnterSimpleRatingEventGameState, FinalRewardRatingEventGameState>();
}

TypeList events::Components() {
    return TypeList()
        .Add<EnterSimpleRatingEventView, FinalRewardSimpleRatingEventView, RankMainSimpleRatingEventItem,
             SimpleEventRewardItemView>();
}
