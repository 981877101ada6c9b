#pragma once

#include "shell/ViewContainer.h"

class Localisation;

namespace foundation {
class TimeCheatPrevention;
}
namespace states {
class IGameStateHistoryController;
}
namespace towns {
class ChangeLevelController;
}
namespace world {
class GameWorld;
}

namespace events {

class ExitSimpleRatingEventView;

// Lets the player go home from the event's town, and tells how much time there is to come back.
class ExitSimpleRatingEventController {
public:
    ExitSimpleRatingEventController(shell::ViewContainer<ExitSimpleRatingEventView> view,
                                    states::IGameStateHistoryController& history,
                                    towns::ChangeLevelController& ways, const world::GameWorld& game,
                                    const foundation::TimeCheatPrevention& trustedClock,
                                    const Localisation& texts)
        : _view(view),
          _history(history),
          _ways(ways),
          _game(game),
          _trustedClock(trustedClock),
          _texts(texts) {}

    void Initialize(Lifetime& visit);
    void UpdateEndEventTimer();
    void Dispose();

private:
    shell::ViewContainer<ExitSimpleRatingEventView> _view;
    states::IGameStateHistoryController& _history;
    towns::ChangeLevelController& _ways;
    const world::GameWorld& _game;
    const foundation::TimeCheatPrevention& _trustedClock;
    const Localisation& _texts;
};

}  // namespace events
