#pragma once

#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace states {
class GameStateMachine;
}

namespace events {

class CurrentEvent;
class EndSimpleRatingEventView;

// The event has ended while the player was in its town. Leads them to what they have earned.
class EndSimpleRatingEventGameState final : public states::IGameState, public shell::IEnterState {
public:
    EndSimpleRatingEventGameState(shell::ViewContainer<EndSimpleRatingEventView> view,
                                  const CurrentEvent& event, Later<states::GameStateMachine> screens)
        : _view(view), _event(event), _screens(screens) {}

    void OnEnter() override;
    void OnExit() override;

private:
    shell::ViewContainer<EndSimpleRatingEventView> _view;
    const CurrentEvent& _event;
    Later<states::GameStateMachine> _screens;
};

}  // namespace events
