#pragma once

#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Localisation;

namespace foundation {
class TimeCheatPrevention;
}
namespace towns {
class ChangeLevelController;
}

namespace events {

class CurrentEvent;
class ExitSimpleRatingEventView;

// The player is about to leave the event's town for home, and reads how much time is left to come back.
class ExitSimpleRatingEventGameState final : public states::IGameState,
                                             public shell::IEnterState,
                                             public states::IUpdatable {
public:
    ExitSimpleRatingEventGameState(shell::ViewContainer<ExitSimpleRatingEventView> view,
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

    void OnEnter() override;
    void OnExit() override;
    void Update() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }

    shell::ViewContainer<ExitSimpleRatingEventView> _view;
    states::IGameStateHistoryController& _history;
    towns::ChangeLevelController& _ways;
    const CurrentEvent& _event;
    const foundation::TimeCheatPrevention& _trustedClock;
    const Localisation& _texts;
};

}  // namespace events
