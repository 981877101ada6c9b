#include "events/EventJourney.h"

#include "engine/core/Log.h"
#include "events/CurrentEvent.h"
#include "events/EventNews.h"
#include "events/ThematicEventItemController.h"
#include "persistence/SerializationService.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/ChangeLevelController.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"

#include <algorithm>

namespace events {

using State = world::ThematicEventStateType;

// A game that was killed between the first rank and the new town begins anew.
bool EventJourney::HasBegun() const {
    const auto* rank = _game.Try<world::ThematicEventsRank>();
    const std::vector<std::string> towns = _saves.ActiveLocationIds();
    return _event.Is(State::Started) && rank && rank->currentRank > 0 &&
           std::ranges::count(towns, std::to_string(_event.Get()->levelId)) > 0;
}

void EventJourney::StartEvent() {
    const world::CurrentThematicEvent* event = _event.Get();
    if (!event) {
        LogError("[ThematicEventController] Error! There aren't any active thematic event!");
        return;
    }
    if (_game.Has<world::UseEventPieCurrency>()) {
        _screens->Enter<states::CoreGameState>();
        return;
    }
    _eventButton.SetThematicEventBackgroundLoader();
    if (HasBegun()) {
        _ways.SwitchToLevel(event->levelId);
    } else {
        const int left = _game.Get<world::LevelId>().value;
        _game.Replace<world::ThematicEventsRank>(0, 1, false);
        _ways.StartNewLevel(event->levelId);
        _news.started.Raise(event->modelId, left);
    }
}

}  // namespace events

template<>
Type Describe<events::EventJourney>() {
    using namespace events;
    return Class<EventJourney>("Events.EventJourney")
        .Needs<world::GameWorld, CurrentEvent, EventNews, ThematicEventItemController,
               towns::ChangeLevelController, persistence::SerializationService,
               Later<states::GameStateMachine>>();
}
