#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "states/IGameState.h"

namespace states {

class PauseOverlayGameStateMachine;

// The first state of every level: makes it ready to be played, and then welcomes the player.
class StartLevelGameState final : public IGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory | DisablePause;

    StartLevelGameState(Scope& scope, Later<PauseOverlayGameStateMachine> overlay)
        : _scope(scope), _overlay(overlay) {}

    void OnEnter() override;

private:
    Promise<> Start();

    Scope& _scope;
    Later<PauseOverlayGameStateMachine> _overlay;
};

}  // namespace states
