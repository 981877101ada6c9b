#pragma once

#include "engine/core/Turns.h"
#include "shell/StateHistoryMachine.h"
#include "states/IGameState.h"

namespace states {

// Which screens of a level are open, one over another.
class GameStateMachine final : public shell::StateHistoryMachine<IGameState>,
                               public IGameStateHistoryController,
                               public ITick {
public:
    explicit GameStateMachine(Scope& scope);  // which has the states

    void GoBack() override { AnyStateHistoryMachine::GoBack(); }
    void GoBackFrom(const shell::IState& state) override { AnyStateHistoryMachine::GoBackFrom(state); }
    bool HasPendingGoBacks() const override { return PendingGoBackCount() > 0; }

    const Type& FindState(std::string_view state) const;  // a screen by the short name of its state

    void OnTick(float seconds) override;

private:
    const TypeList _states;
};

}  // namespace states
