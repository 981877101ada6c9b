#include "app/LoadSceneState.h"

#include "app/LevelScopes.h"
#include "app/PlayLevelState.h"
#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/Fields.h"
#include "engine/stage/Loop.h"
#include "foundation/LocalNotificationsService.h"
#include "foundation/TimeCheatPrevention.h"
#include "persistence/SerializationService.h"
#include "shell/GameGlobalConfig.h"
#include "shell/GameModulesService.h"
#include "shell/LoaderController.h"
#include "shell/MusicController.h"
#include "towns/CampaignService.h"
#include "world/EcsWorlds.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/ViewState.h"

namespace app {

namespace {

constexpr int framesToSettle = 5;  // before the world is filled

std::string_view GameSceneOf(const definitions::LevelModel& level) {
    using definitions::SeasonType;
    if (level.levelType == definitions::LevelType::ThematicEvent) {
        if (level.seasonImage == SeasonType::ThematicEvent1) {
            return "GameSceneThematicEvent_mv";
        }
        if (level.seasonImage == SeasonType::ThematicEvent2) {
            return "GameSceneThematicEvent_park";
        }
    }
    return "GameScene";
}

}  // namespace

LoadSceneState::LoadSceneState(Lifetime& scopeLife, Later<GlobalStateMachine> machine, LevelScopes& scopes,
                               world::EcsWorlds& worlds, economy::LevelsService& levels,
                               towns::CampaignService& campaign, persistence::SerializationService& saves,
                               shell::GameModulesService& modules, shell::LoaderController& loader,
                               shell::MusicController& music, const foundation::TimeCheatPrevention& time,
                               foundation::LocalNotificationsService& notifications,
                               const shell::GameGlobalConfig& config, Loop& loop, Clock& clock,
                               shell::IStartFailure& failure)
    : life(scopeLife),
      _machine(machine),
      _scopes(scopes),
      _worlds(worlds),
      _levels(levels),
      _campaign(campaign),
      _saves(saves),
      _modules(modules),
      _loader(loader),
      _music(music),
      _time(time),
      _notifications(notifications),
      _config(config),
      _loop(loop),
      _clock(clock),
      _failure(failure) {}

void LoadSceneState::OnEnter() { Load(); }

Promise<> LoadSceneState::Load() {
    using Me = LoadSceneState;
    static constexpr shell::StartStep<Me> steps[] = {
        {"Worlds", &Me::MakeWorlds},         {"TimeScale", &Me::SetTimeScale},
        {"LevelScene", &Me::LoadLevelScene}, {"GameScene", &Me::LoadGameScene},
        {"Frames", &Me::SettleFrames},       {"World", &Me::ReadWorld},
        {"Modules", &Me::InitializeModules}, {"Music", &Me::StartMusic},
    };
    co_await shell::RunSteps<Me>(life, *this, steps, _failure);
    _machine->Enter<PlayLevelState>();
}

Promise<> LoadSceneState::MakeWorlds() {
    _campaign.RefreshCampaignLevel();
    _worlds.InitializeGameWorlds();
    _worlds.Game()->Replace<world::GameStartTime>(_time.GetDateTimeUTC());
    _notifications.CancelAll();
    _loader.SetProgressValue(.15f);
    return {};
}

// The partner's first city is quicker.
Promise<> LoadSceneState::SetTimeScale() {
    if (!_config.IsGeneralBuild()) {
        _loop.timeScale = _levels.LevelId() == 1 ? 1.5f : 1;
    }
    return {};
}

Promise<> LoadSceneState::LoadLevelScene() {
    const auto season = static_cast<std::size_t>(_levels.SeasonType());
    _scopes.OpenValley("Level_" + std::string(NamesOf(definitions::SeasonType())[season].name));
    _loader.SetProgressValue(.33f);
    return {};
}

Promise<> LoadSceneState::LoadGameScene() {
    _scopes.OpenGame(GameSceneOf(*_levels.Level()));
    _loader.SetProgressValue(.55f);
    return {};
}

Promise<> LoadSceneState::SettleFrames() { return _clock.Frames(framesToSettle); }

Promise<> LoadSceneState::ReadWorld() {
    _worlds.Game()->Set<world::LevelOfferAvailable>(true);
    _saves.Deserialize();
    _loader.SetProgressValue(.66f);
    return {};
}

Promise<> LoadSceneState::InitializeModules() { return _modules.Initialize(shell::ModuleScope::Dynamic); }

Promise<> LoadSceneState::StartMusic() {
    _loader.SetProgressValue(1);
    if (_worlds.Game()->Has<world::MusicEnabled>()) {
        _music.StartMusic();
    }
    return {};
}

}  // namespace app

template<>
Type Describe<app::LoadSceneState>() {
    return Class<app::LoadSceneState>("App.LoadSceneState")
        .Needs<Lifetime, Later<app::GlobalStateMachine>, app::LevelScopes, world::EcsWorlds,
               economy::LevelsService, towns::CampaignService, persistence::SerializationService,
               shell::GameModulesService, shell::LoaderController, shell::MusicController,
               foundation::TimeCheatPrevention, foundation::LocalNotificationsService,
               shell::GameGlobalConfig, Loop, Clock, shell::IStartFailure>();
}
