#include "app/PlayLevelState.h"

#include "app/SdkWait.h"
#include "persistence/SerializationService.h"
#include "states/ApplicationPauseController.h"
#include "states/GameStateMachine.h"
#include "states/StartLevelGameState.h"

namespace app {

void PlayLevelState::OnEnter() {
    _saves.EnableTag(persistence::SerializationTag::DisableByGameLoading, persistence::Operation::All, true);
    Start();
}

Promise<> PlayLevelState::Start() {
    co_await _sdk.Initialised();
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
        .Needs<persistence::SerializationService, app::SdkWait, Holder<states::GameStateMachine>,
               Holder<states::ApplicationPauseController>>();
}
