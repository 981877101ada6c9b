#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Scope.h"
#include "shell/StartSteps.h"

class Clock;
class Loop;

namespace economy {
class LevelsService;
}

namespace foundation {
class LocalNotificationsService;
class TimeCheatPrevention;
}  // namespace foundation

namespace persistence {
class SerializationService;
}

namespace shell {
struct GameGlobalConfig;
class GameModulesService;
class LoaderController;
class MusicController;
}  // namespace shell

namespace towns {
class CampaignService;
}

namespace world {
class EcsWorlds;
}

namespace app {

class LevelScopes;

// Builds the town that the profile names, with the world that was saved of it.
class LoadSceneState final : public IGlobalState, public shell::IEnterState {
public:
    LoadSceneState(Lifetime& life, Later<GlobalStateMachine> machine, LevelScopes& scopes,
                   world::EcsWorlds& worlds, economy::LevelsService& levels, towns::CampaignService& campaign,
                   persistence::SerializationService& saves, shell::GameModulesService& modules,
                   shell::LoaderController& loader, shell::MusicController& music,
                   const foundation::TimeCheatPrevention& time,
                   foundation::LocalNotificationsService& notifications,
                   const shell::GameGlobalConfig& config, Loop& loop, Clock& clock,
                   shell::IStartFailure& failure);

    void OnEnter() override;

    Lifetime& life;

private:
    Promise<> Load();
    Promise<> MakeWorlds();
    Promise<> SetTimeScale();
    Promise<> LoadLevelScene();
    Promise<> LoadGameScene();
    Promise<> SettleFrames();
    Promise<> ReadWorld();
    Promise<> InitializeModules();
    Promise<> StartMusic();

    Later<GlobalStateMachine> _machine;
    LevelScopes& _scopes;
    world::EcsWorlds& _worlds;
    economy::LevelsService& _levels;
    towns::CampaignService& _campaign;
    persistence::SerializationService& _saves;
    shell::GameModulesService& _modules;
    shell::LoaderController& _loader;
    shell::MusicController& _music;
    const foundation::TimeCheatPrevention& _time;
    foundation::LocalNotificationsService& _notifications;
    const shell::GameGlobalConfig& _config;
    Loop& _loop;
    Clock& _clock;
    shell::IStartFailure& _failure;
};

}  // namespace app
