#pragma once

#include "engine/core/Needs.h"
#include "states/IGameState.h"

namespace states {
class PauseOverlayGameStateMachine;
}

namespace settings {

// If the system asks about tracking, the question belongs here. This one doesn't: the player is welcomed.
class IDFAOverlayGameState final : public states::IPauseOverlayGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory;

    explicit IDFAOverlayGameState(Later<states::PauseOverlayGameStateMachine> machine) : _machine(machine) {}

    void OnEnter() override;

private:
    Later<states::PauseOverlayGameStateMachine> _machine;
};

}  // namespace settings
