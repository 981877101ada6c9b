#pragma once

#include "engine/core/Callback.h"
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
class EventPrizes;
class EventRemoval;

// Gives players their prizes when an event is over, and takes them home.
class EventReturn {
public:
    EventReturn(Lifetime& scopeLife, world::GameWorld& game, const CurrentEvent& event, EventRemoval& removal,
                const EventPrizes& prizes, economy::IPurchaseTracker& purchases,
                towns::ChangeLevelController& ways, persistence::SerializationService& saves,
                Later<states::GameStateMachine> screens)
        : life(scopeLife),
          _game(game),
          _event(event),
          _removal(removal),
          _prizes(prizes),
          _purchases(purchases),
          _ways(ways),
          _saves(saves),
          _screens(screens) {}

    // Only once the event is over. Done when the player has seen what they got.
    Promise<> ClaimReward();

    Lifetime& life;

private:
    bool IsInTown() const;
    void SaveTogether(Callback<void()> change);

    world::GameWorld& _game;
    const CurrentEvent& _event;
    EventRemoval& _removal;
    const EventPrizes& _prizes;
    economy::IPurchaseTracker& _purchases;
    towns::ChangeLevelController& _ways;
    persistence::SerializationService& _saves;
    Later<states::GameStateMachine> _screens;
};

}  // namespace events
