#include "app/UnloadSceneState.h"

#include "app/LevelScopes.h"
#include "app/LoadSceneState.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "persistence/SerializationService.h"
#include "shell/GameModulesService.h"
#include "shell/IAssetProvider.h"
#include "shell/LoaderController.h"
#include "states/ExitLevelGameState.h"
#include "world/EcsWorlds.h"

namespace app {

UnloadSceneState::UnloadSceneState(Lifetime& scopeLife, Later<GlobalStateMachine> machine,
                                   LevelScopes& scopes, world::EcsWorlds& worlds,
                                   economy::LevelsService& levels, persistence::SerializationService& saves,
                                   shell::GameModulesService& modules, shell::LoaderController& loader,
                                   shell::IAssetProvider& assets, Clock& clock, shell::IStartFailure& failure)
    : life(scopeLife),
      _machine(machine),
      _scopes(scopes),
      _worlds(worlds),
      _levels(levels),
      _saves(saves),
      _modules(modules),
      _loader(loader),
      _assets(assets),
      _clock(clock),
      _failure(failure) {}

void UnloadSceneState::OnEnter() { Unload(); }

Promise<> UnloadSceneState::Unload() {
    using Me = UnloadSceneState;
    static constexpr shell::StartStep<Me> steps[] = {
        {"Save", &Me::SaveLevel},          {"Loader", &Me::ShowLoader},      {"IAPStrober"},
        {"Modules", &Me::ShutdownModules}, {"EmptyScene", &Me::CloseScenes}, {"Assets", &Me::ReleaseAssets},
    };
    co_await shell::RunSteps<Me>(life, *this, steps, _failure);
    _machine->Enter<LoadSceneState>();
}

Promise<> UnloadSceneState::SaveLevel() {
    _levels.BeforeLevelUnloaded();
    _saves.Serialize(true);
    _worlds.ShutdownGameWorlds();
    return {};
}

Promise<> UnloadSceneState::ShowLoader() {
    _loader.SetProgressValue(0);
    return _loader.ShowLoader();
}

Promise<> UnloadSceneState::ShutdownModules() { return _modules.Shutdown(shell::ModuleScope::Dynamic); }
Promise<> UnloadSceneState::CloseScenes() { return _scopes.Close(); }

Promise<> UnloadSceneState::ReleaseAssets() {
    _assets.Unload(shell::AssetCategory::Level);
    return _clock.Frames(1);
}

// The way from a level to here.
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
    return Class<app::UnloadSceneState>("App.UnloadSceneState")
        .Needs<Lifetime, Later<app::GlobalStateMachine>, app::LevelScopes, world::EcsWorlds,
               economy::LevelsService, persistence::SerializationService, shell::GameModulesService,
               shell::LoaderController, shell::IAssetProvider, Clock, shell::IStartFailure>();
}
template<>
Type Describe<app::LevelExit>() {
    return Class<app::LevelExit>("App.LevelExit")
        .Is<states::ILevelExit>()
        .Needs<Later<app::GlobalStateMachine>>();
}
