#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace shell {
class MusicController;
}

namespace shelter {
class ShelterOfflineIncome;
class ShelterSaver;
}  // namespace shelter

namespace app {

// Builds the shelter, which then runs by itself until the player leaves it.
class LoadSceneForMiniGameState final : public IGlobalState,
                                        public shell::IEnterState,
                                        public IPausableState {
public:
    LoadSceneForMiniGameState(Scope& scope, shell::MusicController& music,
                              Holder<shelter::ShelterOfflineIncome> income,
                              Holder<shelter::ShelterSaver> saver)
        : _scope(scope), _music(music), _income(income), _saver(saver) {}

    void OnEnter() override;
    void OnExit() override;
    void OnApplicationPause(bool paused) override;

private:
    Scope& _scope;
    shell::MusicController& _music;
    Holder<shelter::ShelterOfflineIncome> _income;
    Holder<shelter::ShelterSaver> _saver;
};

}  // namespace app
