#include "app/UnloadSceneState.h"

#include "app/LevelScopes.h"
#include "app/LoadSceneForMiniGameState.h"
#include "app/LoadSceneState.h"
#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "persistence/SerializationService.h"
#include "shell/GameModulesService.h"
#include "shell/IAssetProvider.h"
#include "shell/LoaderController.h"
#include "shell/StartSteps.h"
#include "states/ExitLevelGameState.h"
#include "world/EcsWorlds.h"

namespace app {

namespace {

void SaveLevel(economy::LevelsService& levels, persistence::SerializationService& saves,
               world::EcsWorlds& worlds) {
    levels.BeforeLevelUnloaded();
    saves.Serialize(true);
    worlds.ShutdownGameWorlds();
}

Promise<> ShowLoader(shell::LoaderController& loader) {
    loader.SetProgressValue(0);
    return loader.ShowLoader();
}

// The shelter has no modules.
Promise<> ShutdownModules(shell::GameModulesService& modules, const LevelScopes& scopes) {
    return scopes.Game() ? modules.Shutdown(shell::ModuleScope::Dynamic) : Promise<>();
}
Promise<> CloseScenes(LevelScopes& scopes) { return scopes.Close(); }

Promise<> ReleaseAssets(shell::IAssetProvider& assets, Clock& clock) {
    assets.Unload(shell::AssetCategory::Level);
    return clock.Frames(1);
}

void EnterScene(Later<GlobalStateMachine> machine, const economy::LevelsService& levels) {
    const definitions::LevelModel* next = levels.Level();
    if (next && next->levelType == definitions::LevelType::MiniGame) {
        machine->Enter<LoadSceneForMiniGameState>();
    } else {
        machine->Enter<LoadSceneState>();
    }
}

using shell::Step;
// On the way from one town to another, behind the loading screen.
constexpr shell::StartStep steps[] = {
    Step<SaveLevel>("Save"),         Step<ShowLoader>("Loader"),    Step<ShutdownModules>("Modules"),
    Step<CloseScenes>("EmptyScene"), Step<ReleaseAssets>("Assets"), Step<EnterScene>("Scene"),
};

}  // namespace

void UnloadSceneState::OnEnter() { shell::RunSteps(Visit(), _scope, steps); }

// Leads from a level to this state.
class LevelExit final : public states::ILevelExit {
public:
    explicit LevelExit(Later<GlobalStateMachine> machine) : _machine(machine) {}
    void LeaveLevel() override { _machine->Enter<UnloadSceneState>(); }

private:
    Later<GlobalStateMachine> _machine;
};

}  // namespace app

template<>
Type Describe<app::UnloadSceneState>() {
    return Class<app::UnloadSceneState>("App.UnloadSceneState").Needs<Scope>();
}
template<>
Type Describe<app::LevelExit>() {
    return Class<app::LevelExit>("App.LevelExit")
        .Is<states::ILevelExit>()
        .Needs<Later<app::GlobalStateMachine>>();
}
