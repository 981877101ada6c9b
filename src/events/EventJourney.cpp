#include "events/EventJourney.h"

#include "definitions/ThematicEvents.h"
#include "engine/core/Log.h"
#include "events/CurrentEvent.h"
#include "events/EventNews.h"
#include "persistence/SerializationService.h"
#include "shell/LoaderController.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/ChangeLevelController.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"

#include <algorithm>
#include <stdexcept>

namespace events {

using State = world::ThematicEventStateType;

// If the game was killed between the first rank and the new town, the event begins anew.
bool EventJourney::HasBegun() const {
    const std::vector<std::string> towns = _saves.ActiveLocationIds();
    return _event.Is(State::Started) && _event.Rank().currentRank > 0 &&
           std::ranges::count(towns, std::to_string(_event.Get()->levelId)) > 0;
}

// The event's own picture covers the way into its town.
void EventJourney::SetLoaderPicture() {
    const definitions::ThematicEventModel* model = _event.Model();
    if (!model || model->loaderEventBgImage.empty()) {
        throw std::out_of_range(
            "Loader background image name '' null or empty. Please add loader background image name in "
            "configs.");
    }
    _loader.SetLoaderBgImage(model->loaderEventBgImage);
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
    SetLoaderPicture();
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
        .Needs<world::GameWorld, CurrentEvent, EventNews, shell::LoaderController,
               towns::ChangeLevelController, persistence::SerializationService,
               Later<states::GameStateMachine>>();
}
