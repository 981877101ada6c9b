#include "states/ApplicationPauseController.h"

#include "economy/IFinanceProcessor.h"
#include "engine/core/Log.h"
#include "persistence/SerializationService.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ITutorial.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

namespace states {

// A pause that was taken gets its end, whatever is going on by then: without it the world would stay still.
void ApplicationPauseController::OnApplicationPause(bool paused) {
    if (!_isPaused && !MayPause()) {
        if (paused) {
            _saves.Serialize(true);  // he may never come back
        }
        return;
    }
    _isPaused = paused;
    if (paused) {
        _overlay.Enter<PauseOnGameState>();
    } else {
        _overlay.Enter<PauseOffGameState>();
    }
}

bool ApplicationPauseController::MayPause() const {
    if (_finance && _finance->IsPurchaseProcessing()) {
        LogInfo("FinanceProcessor.IsPurchaseProcessing");
        return false;
    }
    return _screens.CurrentState() && _tutorial.IsPassed() && !_tutorial.HasActiveStep() &&
           !_screens.CurrentIs(shell::IState::DisablePause) &&
           !_overlay.CurrentIs(shell::IState::DisablePause) && !_game.Has<world::SwitchingLevel>();
}

}  // namespace states

template<>
Type Describe<states::ApplicationPauseController>() {
    return Class<states::ApplicationPauseController>("States.ApplicationPauseController")
        .Needs<states::GameStateMachine, states::PauseOverlayGameStateMachine, world::GameWorld,
               tutorial::ITutorial, persistence::SerializationService, Maybe<economy::IFinanceProcessor>>();
}
