#pragma once

#include "engine/core/Needs.h"

namespace persistence {
class SerializationService;
}
namespace states {
class GameStateMachine;
}
namespace towns {
class ChangeLevelController;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;
class ThematicEventItemController;
struct EventNews;

// Takes the player to the town of an event.
class EventJourney {
public:
    EventJourney(world::GameWorld& game, const CurrentEvent& event, EventNews& news,
                 const ThematicEventItemController& eventButton, towns::ChangeLevelController& ways,
                 const persistence::SerializationService& saves, Later<states::GameStateMachine> screens)
        : _game(game),
          _event(event),
          _news(news),
          _eventButton(eventButton),
          _ways(ways),
          _saves(saves),
          _screens(screens) {}

    void StartEvent();  // or goes on where he left it

private:
    bool HasBegun() const;

    world::GameWorld& _game;
    const CurrentEvent& _event;
    EventNews& _news;
    const ThematicEventItemController& _eventButton;
    towns::ChangeLevelController& _ways;
    const persistence::SerializationService& _saves;
    Later<states::GameStateMachine> _screens;
};

}  // namespace events
