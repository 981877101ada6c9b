#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace app {

// The place for questions that have to be answered before anything is loaded. Today there are none: players
// are asked for consent when the farm is on the screen.
class AgreementsState final : public IGlobalState, public shell::IEnterState {
public:
    explicit AgreementsState(Later<GlobalStateMachine> machine) : _machine(machine) {}

    void OnEnter() override;

private:
    Later<GlobalStateMachine> _machine;
};

}  // namespace app
