#include "events/Classes.h"

#include "engine/core/Type.h"

namespace events {

class EventCalendar;
class EventEnding;
class SimpleEventRewardItemView;
class ThematicEventTriggerSystem;
class ThematicEventsLeaderboardController;
struct EventNews;

}  // namespace events

TypeList events::Classes() {
    return TypeList()
        .Add<EventNews>()
        .Add<EventCalendar, EventEnding, ThematicEventsLeaderboardController, ThematicEventTriggerSystem>();
}

TypeList events::Components() { return TypeList().Add<SimpleEventRewardItemView>(); }
