#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"

namespace persistence {
class SerializationService;
}

namespace states {
class ApplicationPauseController;
class GameStateMachine;
}  // namespace states

namespace app {

class SdkWait;

// A level is played. What the player does in it, its own states know.
class PlayLevelState final : public IGlobalState, public shell::IEnterState, public IPausableState {
public:
    PlayLevelState(persistence::SerializationService& saves, SdkWait& sdk,
                   Holder<states::GameStateMachine> screens,
                   Holder<states::ApplicationPauseController> pauses)
        : _saves(saves), _sdk(sdk), _screens(screens), _pauses(pauses) {}

    void OnEnter() override;
    void OnApplicationPause(bool paused) override;

private:
    Promise<> Start();

    persistence::SerializationService& _saves;
    SdkWait& _sdk;
    Holder<states::GameStateMachine> _screens;
    Holder<states::ApplicationPauseController> _pauses;
};

}  // namespace app
