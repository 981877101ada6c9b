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

namespace events {

class CurrentEvent;
class ExitSimpleRatingEventView;

// Lets the player go home from the event's town, and tells how much time there is to come back.
class ExitSimpleRatingEventController {
public:
    ExitSimpleRatingEventController(shell::ViewContainer<ExitSimpleRatingEventView> view,
                                    states::IGameStateHistoryController& history,
                                    towns::ChangeLevelController& ways, const CurrentEvent& event,
                                    const foundation::TimeCheatPrevention& trustedClock,
                                    const Localisation& texts)
        : _view(view),
          _history(history),
          _ways(ways),
          _event(event),
          _trustedClock(trustedClock),
          _texts(texts) {}

    void Initialize(Lifetime& visit);
    void UpdateEndEventTimer();
    void Dispose();

private:
    shell::ViewContainer<ExitSimpleRatingEventView> _view;
    states::IGameStateHistoryController& _history;
    towns::ChangeLevelController& _ways;
    const CurrentEvent& _event;
    const foundation::TimeCheatPrevention& _trustedClock;
    const Localisation& _texts;
};

}  // namespace events
