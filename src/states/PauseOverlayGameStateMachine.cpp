#include "states/PauseOverlayGameStateMachine.h"

#include "engine/core/Scope.h"
#include "states/PauseOverlayStates.h"

namespace states {

void PauseOverlayGameStateMachine::GoBack() {
    if (const IWelcomeBack::Model offered = _scope.Get<WelcomeBackGameState>().Offered()) {
        Enter<WelcomeBackGameState>(offered);
    } else {
        Enter<WelcomeBackGameState>();
    }
}

void PauseOverlayGameStateMachine::OnTick(float) {
    if (auto* state = dynamic_cast<IUpdatable*>(CurrentState())) {
        state->Update();
    }
}

}  // namespace states

template<>
Type Describe<states::PauseOverlayGameStateMachine>() {
    return Class<states::PauseOverlayGameStateMachine>("States.PauseOverlayGameStateMachine").Needs<Scope>();
}
