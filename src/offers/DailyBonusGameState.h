#pragma once

#include "engine/core/Needs.h"
#include "offers/IDailyBonus.h"
#include "states/IGameState.h"

namespace states {
class PauseOverlayGameStateMachine;
}

namespace offers {

// The daily bonus lies over the farm until it has been taken.
class DailyBonusGameState final : public states::IPauseOverlayGameState, public shell::IEnterState {
public:
    DailyBonusGameState(Later<states::PauseOverlayGameStateMachine> machine, Maybe<IDailyBonus> bonus)
        : _machine(machine), _bonus(bonus) {}

    void OnEnter() override;
    void OnExit() override;

private:
    Later<states::PauseOverlayGameStateMachine> _machine;
    Maybe<IDailyBonus> _bonus;
};

}  // namespace offers
