#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace app {

// Reads the game's data and the player's profile. It is entered once in a run.
class LoadState final : public IGlobalState, public shell::IEnterState {
public:
    explicit LoadState(Scope& scope) : _scope(scope) {}

    void OnEnter() override;

private:
    Scope& _scope;
};

}  // namespace app
