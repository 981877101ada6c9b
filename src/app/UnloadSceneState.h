#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace app {

// Takes down the level that was left. The profile names the next one already.
class UnloadSceneState final : public IGlobalState, public shell::IEnterState {
public:
    UnloadSceneState(Scope& scope, Later<GlobalStateMachine> machine) : _scope(scope), _machine(machine) {}

    void OnEnter() override;

private:
    Promise<> Unload();

    Scope& _scope;
    Later<GlobalStateMachine> _machine;
};

}  // namespace app
