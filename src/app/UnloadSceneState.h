#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace app {

// Takes down the level that was left. The profile already names the next one.
class UnloadSceneState final : public IGlobalState, public shell::IEnterState {
public:
    explicit UnloadSceneState(Scope& scope) : _scope(scope) {}

    void OnEnter() override;

private:
    Scope& _scope;
};

}  // namespace app
