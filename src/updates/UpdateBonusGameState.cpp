#include "updates/UpdateBonusGameState.h"

#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "offers/DailyBonusGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "updates/GameUpdateActionsController.h"

namespace updates {

void UpdateBonusGameState::OnEnter() {
    states::ShowFarmAfterStart(*_screens);
    Give();
}

// Whatever fails, the player gets to the farm.
Promise<> UpdateBonusGameState::Give() {
    try {
        co_await _updates.ProcessSceneLoadedAsync();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "UpdateBonusGameState");
    }
    _machine->Enter<offers::DailyBonusGameState>();
}

}  // namespace updates

template<>
Type Describe<updates::UpdateBonusGameState>() {
    return Class<updates::UpdateBonusGameState>("Updates.UpdateBonusGameState")
        .Needs<Later<states::PauseOverlayGameStateMachine>, Later<states::GameStateMachine>,
               updates::GameUpdateActionsController>();
}
