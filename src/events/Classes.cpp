#include "events/Classes.h"

#include "engine/core/Type.h"

namespace events {

class EventCalendar;
class EventEnding;
class ThematicEventTriggerSystem;
class ThematicEventsLeaderboardController;

}  // namespace events

TypeList events::Classes() {
    return TypeList()
        .Add<EventCalendar, EventEnding, ThematicEventsLeaderboardController, ThematicEventTriggerSystem>();
}
