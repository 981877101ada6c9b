#include "engine/core/Needs.h"
#include "settings/IAgreementsController.h"
#include "states/IGameState.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "welcome/WelcomeBackStates.h"

namespace settings {

// Asks for consent over the level, and then welcomes the player.
class AgreementsOverlayGameState final : public states::IPauseOverlayGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory;

    AgreementsOverlayGameState(IAgreementsController& agreements,
                               Later<states::PauseOverlayGameStateMachine> machine)
        : _agreements(agreements), _machine(machine) {}

    void OnEnter() override {
        _agreements.Show([this] { _machine->Enter<welcome::WelcomeBackGameState>(); });
    }
    void OnExit() override { _agreements.Hide(); }

private:
    IAgreementsController& _agreements;
    Later<states::PauseOverlayGameStateMachine> _machine;
};

}  // namespace settings

template<>
Type Describe<settings::AgreementsOverlayGameState>() {
    return Class<settings::AgreementsOverlayGameState>("Settings.AgreementsOverlayGameState")
        .Needs<settings::IAgreementsController, Later<states::PauseOverlayGameStateMachine>>();
}
