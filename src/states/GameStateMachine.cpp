#include "states/GameStateMachine.h"

#include "engine/core/Scope.h"

namespace states {

GameStateMachine::GameStateMachine(Scope& scope)
    : shell::StateHistoryMachine<IGameState>(scope, scope.Classes<IGameState>()) {
    beforeStateChanged.Subscribe(_life, [this](shell::IState*, shell::IState* to) {
        _updatable = dynamic_cast<IUpdatable*>(to);
        _backButtonState = dynamic_cast<IBackButtonState*>(to);
    });
}

void GameStateMachine::OnTick(float) {
    const bool isBackPressed = std::exchange(_isBackPressed, false);
    if (_updatable) {
        _updatable->Update();
    }
    if (isBackPressed && backButtonEnabled && _backButtonState) {
        _backButtonState->GoBack();
    }
}

}  // namespace states

template<>
Type Describe<states::GameStateMachine>() {
    return Class<states::GameStateMachine>("States.GameStateMachine")
        .Is<states::IGameStateHistoryController>()
        .Needs<Scope>();
}
