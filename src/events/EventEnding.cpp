#include "events/EventEnding.h"

#include "engine/core/Needs.h"
#include "events/EventCalendar.h"
#include "persistence/SerializationService.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

namespace events {

void EventEnding::CompleteThematicEvent() {
    const auto* event = _game.Try<world::CurrentThematicEvent>();
    if (!event || event->state != world::ThematicEventStateType::Finished) {
        return;
    }
    const persistence::SerializationService::Step together(_saves);
    _saves.RemoveLocation(std::to_string(event->levelId));
    _calendar.Clear();
    _saves.Serialize(false);
}

}  // namespace events

template<>
Type Describe<events::EventEnding>() {
    using namespace events;
    return Class<EventEnding>("Events.EventEnding")
        .Needs<world::GameWorld, EventCalendar, persistence::SerializationService>();
}
