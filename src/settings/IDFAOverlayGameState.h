#pragma once

#include "engine/core/Needs.h"
#include "states/IGameState.h"

namespace states {
class PauseOverlayGameStateMachine;
}

namespace settings {

// The place for the system's question about tracking. This system has none, so the player is welcomed at
// once. Nothing uses it yet.
class IDFAOverlayGameState final : public states::IPauseOverlayGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory;

    explicit IDFAOverlayGameState(Later<states::PauseOverlayGameStateMachine> machine) : _machine(machine) {}

    void OnEnter() override;

private:
    Later<states::PauseOverlayGameStateMachine> _machine;
};

}  // namespace settings
