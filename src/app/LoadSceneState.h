#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace app {

// Builds the town that the profile names, with its saved world.
class LoadSceneState final : public IGlobalState, public shell::IEnterState {
public:
    LoadSceneState(Scope& scope, Later<GlobalStateMachine> machine) : _scope(scope), _machine(machine) {}

    void OnEnter() override;

private:
    Promise<> Load();

    Scope& _scope;
    Later<GlobalStateMachine> _machine;
};

}  // namespace app
