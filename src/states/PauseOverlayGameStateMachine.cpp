#include "states/PauseOverlayGameStateMachine.h"

#include "engine/core/Scope.h"
#include "welcome/WelcomeBackStates.h"

namespace states {

void PauseOverlayGameStateMachine::GoBack() {
    if (const welcome::IWelcomeBack::Model offered = _scope.Get<welcome::WelcomeBackGameState>().Offered()) {
        Enter<welcome::WelcomeBackGameState>(offered);
    } else {
        Enter<welcome::WelcomeBackGameState>();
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
