#include "events/Classes.h"

#include "engine/core/Type.h"

namespace events {

class EndSimpleRatingEventController;
class EndSimpleRatingEventGameState;
class EndSimpleRatingEventView;
class EventCalendar;
class EventEnding;
class ExitSimpleRatingEventController;
class ExitSimpleRatingEventGameState;
class ExitSimpleRatingEventView;
class SimpleEventRewardItemView;
class ThematicEventItemController;
class ThematicEventItemView;
class ThematicEventTriggerSystem;
class ThematicEventsLeaderboardController;

}  // namespace events

TypeList events::Classes() {
    return TypeList()
        .Add<EventCalendar, EventEnding, ThematicEventsLeaderboardController, ThematicEventTriggerSystem>()
        .Add<ThematicEventItemController, ExitSimpleRatingEventController, EndSimpleRatingEventController>()
        .Add<ExitSimpleRatingEventGameState, EndSimpleRatingEventGameState>();
}

TypeList events::Components() {
    return TypeList()
        .Add<SimpleEventRewardItemView>()
        .Add<ThematicEventItemView, ExitSimpleRatingEventView, EndSimpleRatingEventView>();
}
