#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"

namespace economy {
class IPurchaseTracker;
}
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
class EventRemoval;
class EventPrizes;
class ThematicEventItemController;
struct EventNews;

// Takes the player to the town of an event, and at the end home with everything that it has brought him.
class EventJourney {
public:
    EventJourney(Lifetime& scopeLife, world::GameWorld& game, const CurrentEvent& event,
                 EventRemoval& removal, const EventPrizes& prizes, EventNews& news,
                 const ThematicEventItemController& eventButton, economy::IPurchaseTracker& purchases,
                 towns::ChangeLevelController& ways, persistence::SerializationService& saves,
                 Later<states::GameStateMachine> screens);

    void StartEvent();  // or goes on where he left it

    // Only once the event is over. Done when the player has seen what he got.
    Promise<> ClaimReward();

    Lifetime& life;

private:
    bool HasBegun() const;
    bool IsInTown() const;
    void SaveTogether(Callback<void()> change);

    world::GameWorld& _game;
    const CurrentEvent& _event;
    EventRemoval& _removal;
    const EventPrizes& _prizes;
    EventNews& _news;
    const ThematicEventItemController& _eventButton;
    economy::IPurchaseTracker& _purchases;
    towns::ChangeLevelController& _ways;
    persistence::SerializationService& _saves;
    Later<states::GameStateMachine> _screens;
};

}  // namespace events
