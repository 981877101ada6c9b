#include "events/EventRemoval.h"

#include "engine/core/Needs.h"
#include "events/CurrentEvent.h"
#include "events/EventCalendar.h"
#include "events/EventNews.h"
#include "events/EventPrizes.h"
#include "events/ThematicEventsLeaderboardController.h"
#include "persistence/SerializationService.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"

namespace events {

void EventRemoval::CompleteThematicEvent() {
    if (!_event.Is(world::ThematicEventStateType::Finished)) {
        return;
    }
    TellStatistics();
    const persistence::SerializationService::Step together(_saves);
    _saves.RemoveLocation(std::to_string(_event.Get()->levelId));
    _calendar.Clear();
    _saves.Serialize(false);
}

void EventRemoval::TellStatistics() const {
    const auto place = _prizes.PlaceNow();
    _news.finished.Raise({
        .modelId = _event.Get()->modelId,
        .levelId = _event.Get()->levelId,
        .leaderboardPercent = place ? place->percent : 0,
        .rank = _event.Rank().currentRank,
        .completedQuests = world::ValueOf<world::ThematicEventCompletedQuests>(_game),
    });
}

}  // namespace events

template<>
Type Describe<events::EventRemoval>() {
    using namespace events;
    return Class<EventRemoval>("Events.EventRemoval")
        .Needs<world::GameWorld, CurrentEvent, EventPrizes, EventNews, EventCalendar,
               persistence::SerializationService>();
}
