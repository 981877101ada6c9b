#pragma once

#include "engine/core/Needs.h"
#include "states/IGameState.h"

namespace states {
class PauseOverlayGameStateMachine;
}

namespace settings {

class IAgreementsController;

// Asks for consent over the level, and then welcomes the player. Nothing uses it yet.
class AgreementsOverlayGameState final : public states::IPauseOverlayGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory;

    AgreementsOverlayGameState(IAgreementsController& agreements,
                               Later<states::PauseOverlayGameStateMachine> machine)
        : _agreements(agreements), _machine(machine) {}

    void OnEnter() override;
    void OnExit() override;

private:
    IAgreementsController& _agreements;
    Later<states::PauseOverlayGameStateMachine> _machine;
};

}  // namespace settings
