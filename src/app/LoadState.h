#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace app {

// Reads the game's data and the player's profile. It is entered once in a run.
class LoadState final : public IGlobalState, public shell::IEnterState {
public:
    LoadState(Scope& scope, Later<GlobalStateMachine> machine) : _scope(scope), _machine(machine) {}

    void OnEnter() override;

private:
    Promise<> Load();

    Scope& _scope;
    Later<GlobalStateMachine> _machine;
};

}  // namespace app
