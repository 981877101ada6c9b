#include "offers/DailyBonusGameState.h"

#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"

namespace offers {

void DailyBonusGameState::OnEnter() {
    const Promise<> seen = _bonus ? _bonus->Offer() : Promise<>();
    seen.Finally(Visit(), [this] { _machine->Enter<states::EmptyPauseOverlayGameState>(); });
}

void DailyBonusGameState::OnExit() {
    if (_bonus) {
        _bonus->Hide();
    }
}

}  // namespace offers

template<>
Type Describe<offers::DailyBonusGameState>() {
    return Class<offers::DailyBonusGameState>("Offers.DailyBonusGameState")
        .Needs<Later<states::PauseOverlayGameStateMachine>, Maybe<offers::IDailyBonus>>();
}
