#include "app/LoadSceneForMiniGameState.h"

#include "app/LevelScopes.h"
#include "shell/LoaderController.h"
#include "shell/MusicController.h"
#include "shell/StartSteps.h"
#include "shelter/ShelterOfflineIncome.h"
#include "shelter/ShelterSaver.h"

namespace app {

namespace {

void ShowProgress(shell::LoaderController& loader) { loader.SetProgressValue(.5f); }
void LoadScene(LevelScopes& scopes) { scopes.OpenShelter(); }
void StartMusic(shell::MusicController& music) { music.StartMusic("shelter"); }

using shell::Step;
constexpr shell::StartStep steps[] = {
    Step<ShowProgress>("Loader"),
    Step<LoadScene>("Shelter"),
    Step<StartMusic>("Music"),
};

}  // namespace

void LoadSceneForMiniGameState::OnEnter() { shell::RunSteps(Visit(), _scope, steps); }

// Otherwise the shelter's music would go on: the farm starts its own only if the player has music on.
void LoadSceneForMiniGameState::OnExit() { _music.StartMusic(); }

void LoadSceneForMiniGameState::OnApplicationPause(bool paused) {
    if (_income && _saver) {
        _income->OnApplicationPause(paused);
        _saver->OnApplicationPause(paused);
    }
}

}  // namespace app

template<>
Type Describe<app::LoadSceneForMiniGameState>() {
    return Class<app::LoadSceneForMiniGameState>("App.LoadSceneForMiniGameState")
        .Needs<Scope, shell::MusicController, Holder<shelter::ShelterOfflineIncome>,
               Holder<shelter::ShelterSaver>>();
}
