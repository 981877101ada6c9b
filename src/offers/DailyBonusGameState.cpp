#include "offers/DailyBonusGameState.h"

#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"

namespace offers {

void DailyBonusGameState::OnEnter() {
    _bonus->Offer().Finally(Visit(), [this] { _machine->Enter<states::EmptyPauseOverlayGameState>(); });
}

void DailyBonusGameState::OnExit() { _bonus->Hide(); }

}  // namespace offers

template<>
Type Describe<offers::DailyBonusGameState>() {
    return Class<offers::DailyBonusGameState>("Offers.DailyBonusGameState")
        .Needs<Later<states::PauseOverlayGameStateMachine>, Maybe<offers::IDailyBonus>>();
}
