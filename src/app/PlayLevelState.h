#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace persistence {
class SerializationService;
}

namespace states {
class ApplicationPauseController;
class GameStateMachine;
}  // namespace states

namespace app {

// The player is in a level, whose own states know what happens there.
class PlayLevelState final : public IGlobalState, public shell::IEnterState, public IPausableState {
public:
    PlayLevelState(persistence::SerializationService& saves, Holder<states::GameStateMachine> screens,
                   Holder<states::ApplicationPauseController> pauses)
        : _saves(saves), _screens(screens), _pauses(pauses) {}

    void OnEnter() override;
    void OnApplicationPause(bool paused) override;

private:
    persistence::SerializationService& _saves;
    Holder<states::GameStateMachine> _screens;
    Holder<states::ApplicationPauseController> _pauses;
};

}  // namespace app
