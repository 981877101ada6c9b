#include "app/PlayLevelState.h"

#include "persistence/SerializationService.h"
#include "states/ApplicationPauseController.h"
#include "states/GameStateMachine.h"
#include "states/StartLevelGameState.h"

namespace app {

void PlayLevelState::OnEnter() {
    _saves.EnableTag(persistence::SerializationTag::DisableByGameLoading, persistence::Operation::All, true);
    _screens->Enter<states::StartLevelGameState>();
}

void PlayLevelState::OnApplicationPause(bool paused) {
    if (_pauses) {
        _pauses->OnApplicationPause(paused);
    }
}

}  // namespace app

template<>
Type Describe<app::PlayLevelState>() {
    return Class<app::PlayLevelState>("App.PlayLevelState")
        .Needs<persistence::SerializationService, Holder<states::GameStateMachine>,
               Holder<states::ApplicationPauseController>>();
}
