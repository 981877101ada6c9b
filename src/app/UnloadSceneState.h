#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Scope.h"
#include "shell/StartSteps.h"

class Clock;

namespace economy {
class LevelsService;
}

namespace persistence {
class SerializationService;
}

namespace shell {
class GameModulesService;
class IAssetProvider;
class LoaderController;
}  // namespace shell

namespace world {
class EcsWorlds;
}

namespace app {

class LevelScopes;

// Takes down the level that was left. The profile names the next one already.
class UnloadSceneState final : public IGlobalState, public shell::IEnterState {
public:
    UnloadSceneState(Lifetime& life, Later<GlobalStateMachine> machine, LevelScopes& scopes,
                     world::EcsWorlds& worlds, economy::LevelsService& levels,
                     persistence::SerializationService& saves, shell::GameModulesService& modules,
                     shell::LoaderController& loader, shell::IAssetProvider& assets, Clock& clock,
                     shell::IStartFailure& failure);

    void OnEnter() override;

    Lifetime& life;

private:
    Promise<> Unload();
    Promise<> SaveLevel();
    Promise<> ShowLoader();
    Promise<> ShutdownModules();
    Promise<> CloseScenes();
    Promise<> ReleaseAssets();

    Later<GlobalStateMachine> _machine;
    LevelScopes& _scopes;
    world::EcsWorlds& _worlds;
    economy::LevelsService& _levels;
    persistence::SerializationService& _saves;
    shell::GameModulesService& _modules;
    shell::LoaderController& _loader;
    shell::IAssetProvider& _assets;
    Clock& _clock;
    shell::IStartFailure& _failure;
};

}  // namespace app
