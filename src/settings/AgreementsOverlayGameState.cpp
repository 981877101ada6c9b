#include "settings/AgreementsOverlayGameState.h"

#include "engine/core/Promise.h"
#include "settings/IAgreementsController.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "welcome/WelcomeBackStates.h"

namespace settings {

void AgreementsOverlayGameState::OnEnter() {
    Deferred<> answered;  // the answer may come after the level has gone
    answered.Get().Then(Visit(), [this] { _machine->Enter<welcome::WelcomeBackGameState>(); });
    _agreements.Show([answered = std::move(answered)]() mutable { answered.Complete(); });
}

void AgreementsOverlayGameState::OnExit() { _agreements.Hide(); }

}  // namespace settings

template<>
Type Describe<settings::AgreementsOverlayGameState>() {
    return Class<settings::AgreementsOverlayGameState>("Settings.AgreementsOverlayGameState")
        .Needs<settings::IAgreementsController, Later<states::PauseOverlayGameStateMachine>>();
}
