#include "states/PauseOverlayStates.h"

#include "foundation/DependentRandom.h"
#include "notices/RewardNoticeController.h"
#include "persistence/SerializationService.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/StartLevelGameState.h"
#include "welcome/WelcomeBackStates.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"

namespace states {

void ShowFarmAfterStart(GameStateMachine& screens) {
    if (!screens.CurrentState() || screens.IsActive<StartLevelGameState>()) {
        screens.Enter<CoreGameState>();
    }
}

void EmptyPauseOverlayGameState::OnEnter() {
    ShowFarmAfterStart(*_screens);
    _notices.DequeAll();
}

void PauseOnGameState::OnEnter() {
    _runner.GetSystems("Render")->Run();
    _runner.SetAvailable(false);
    _saves.Serialize(true);
    if (_random) {
        _random->Release();
    }
}

void PauseOffGameState::OnEnter() { _machine->Enter<welcome::WelcomeBackGameState>(); }

}  // namespace states

using namespace states;

template<>
Type Describe<EmptyPauseOverlayGameState>() {
    return Class<EmptyPauseOverlayGameState>("States.EmptyPauseOverlayGameState")
        .Needs<Later<GameStateMachine>, notices::RewardNoticeController>();
}
template<>
Type Describe<PauseOnGameState>() {
    return Class<PauseOnGameState>("States.PauseOnGameState")
        .Needs<persistence::SerializationService, world::EcsRunner, Maybe<foundation::IDependentRandom>>();
}
template<>
Type Describe<PauseOffGameState>() {
    return Class<PauseOffGameState>("States.PauseOffGameState").Needs<Later<PauseOverlayGameStateMachine>>();
}
