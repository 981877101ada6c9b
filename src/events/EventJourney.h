#pragma once

#include "engine/core/Needs.h"

namespace persistence {
class SerializationService;
}
namespace shell {
class LoaderController;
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
struct EventNews;

// Takes the player to the town of an event.
class EventJourney {
public:
    EventJourney(world::GameWorld& game, const CurrentEvent& event, EventNews& news,
                 shell::LoaderController& loader, towns::ChangeLevelController& ways,
                 const persistence::SerializationService& saves, Later<states::GameStateMachine> screens)
        : _game(game),
          _event(event),
          _news(news),
          _loader(loader),
          _ways(ways),
          _saves(saves),
          _screens(screens) {}

    void StartEvent();  // or goes on where the player left it

private:
    bool HasBegun() const;
    void SetLoaderPicture();

    world::GameWorld& _game;
    const CurrentEvent& _event;
    EventNews& _news;
    shell::LoaderController& _loader;
    towns::ChangeLevelController& _ways;
    const persistence::SerializationService& _saves;
    Later<states::GameStateMachine> _screens;
};

}  // namespace events
