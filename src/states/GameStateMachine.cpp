#include "states/GameStateMachine.h"

#include "engine/core/Expect.h"
#include "engine/core/Scope.h"

namespace states {

GameStateMachine::GameStateMachine(Scope& scope)
    : shell::StateHistoryMachine<IGameState>(scope, scope.Classes<IGameState>()),
      _states(scope.Classes<IGameState>()) {}

const Type& GameStateMachine::FindState(std::string_view state) const {
    if (const Type* type = _states.Find(state)) {
        return *type;
    }
    Fail("No list of classes has the screen " + std::string(state) + ", which a table names.");
}

void GameStateMachine::OnTick(float) {
    if (auto* state = dynamic_cast<IUpdatable*>(CurrentState())) {
        state->Update();
    }
}

}  // namespace states

template<>
Type Describe<states::GameStateMachine>() {
    return Class<states::GameStateMachine>("States.GameStateMachine")
        .Is<states::IGameStateHistoryController>()
        .Needs<Scope>();
}
