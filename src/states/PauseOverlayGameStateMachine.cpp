#include "states/PauseOverlayGameStateMachine.h"

#include "engine/core/Scope.h"
#include "states/PauseOverlayStates.h"

namespace states {

PauseOverlayGameStateMachine::PauseOverlayGameStateMachine(Scope& scope)
    : shell::BaseStateMachine<IPauseOverlayGameState>(scope) {
    beforeStateChanged.Subscribe(_life, [this](shell::IState* from, shell::IState* to) {
        _updatable = dynamic_cast<IUpdatable*>(to);
        if (const auto* welcome = dynamic_cast<WelcomeBackGameState*>(from)) {
            _offered = welcome->Offered();
        }
    });
}

void PauseOverlayGameStateMachine::GoBack() {
    if (_offered) {
        Enter<WelcomeBackGameState>(_offered);
    } else {
        Enter<WelcomeBackGameState>();
    }
}

void PauseOverlayGameStateMachine::OnTick(float) {
    if (_updatable) {
        _updatable->Update();
    }
}

}  // namespace states

template<>
Type Describe<states::PauseOverlayGameStateMachine>() {
    return Class<states::PauseOverlayGameStateMachine>("States.PauseOverlayGameStateMachine").Needs<Scope>();
}
