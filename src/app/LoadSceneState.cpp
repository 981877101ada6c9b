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
#include "shell/StartSteps.h"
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

void MakeWorlds(towns::CampaignService& campaign, world::EcsWorlds& worlds,
                const foundation::TimeCheatPrevention& time,
                foundation::LocalNotificationsService& notifications, shell::LoaderController& loader) {
    campaign.RefreshCampaignLevel();
    worlds.InitializeGameWorlds();
    worlds.Game()->Replace<world::GameStartTime>(time.GetDateTimeUTC());
    notifications.CancelAll();
    loader.SetProgressValue(.15f);
}

// The first town of a partner's build runs faster.
void SetTimeScale(const shell::GameGlobalConfig& config, const economy::LevelsService& levels, Loop& loop) {
    if (!config.IsGeneralBuild()) {
        loop.timeScale = levels.LevelId() == 1 ? 1.5f : 1;
    }
}

void LoadLevelScene(economy::LevelsService& levels, LevelScopes& scopes, shell::LoaderController& loader) {
    const auto season = static_cast<std::size_t>(levels.SeasonType());
    scopes.OpenValley("Level_" + std::string(NamesOf(definitions::SeasonType())[season].name));
    loader.SetProgressValue(.33f);
}

void LoadGameScene(const economy::LevelsService& levels, LevelScopes& scopes,
                   shell::LoaderController& loader) {
    scopes.OpenGame(GameSceneOf(*levels.Level()));
    loader.SetProgressValue(.55f);
}

Promise<> SettleFrames(Clock& clock) { return clock.Frames(framesToSettle); }

void ReadWorld(const world::EcsWorlds& worlds, persistence::SerializationService& saves,
               shell::LoaderController& loader) {
    worlds.Game()->Set<world::LevelOfferAvailable>(true);
    saves.Deserialize();
    loader.SetProgressValue(.66f);
}

Promise<> InitializeModules(shell::GameModulesService& modules) {
    return modules.Initialize(shell::ModuleScope::Dynamic);
}

// The music of a town: a playlist of sounds.json.
std::string_view SongsOf(economy::LevelsService& levels) {
    if (levels.LevelType() != definitions::LevelType::Campaign) {
        return "event";
    }
    return levels.SeasonType() == definitions::SeasonType::Winter ? "winter" : "farm";
}

void StartMusic(const world::EcsWorlds& worlds, economy::LevelsService& levels, shell::MusicController& music,
                shell::LoaderController& loader) {
    loader.SetProgressValue(1);
    music.SetPlaylist(std::string(SongsOf(levels)));
    if (worlds.Game()->Has<world::MusicEnabled>()) {
        music.ToggleMusic(true);
    }
}

using shell::Step;
// The loading screen of a town. Most of these steps move its progress bar.
constexpr shell::StartStep steps[] = {
    Step<MakeWorlds>("Worlds"),         Step<SetTimeScale>("TimeScale"), Step<LoadLevelScene>("LevelScene"),
    Step<LoadGameScene>("GameScene"),   Step<SettleFrames>("Frames"),    Step<ReadWorld>("World"),
    Step<InitializeModules>("Modules"), Step<StartMusic>("Music"),
};

}  // namespace

void LoadSceneState::OnEnter() { Load(); }

Promise<> LoadSceneState::Load() {
    co_await shell::RunSteps(Visit(), _scope, steps);
    _machine->Enter<PlayLevelState>();
}

}  // namespace app

template<>
Type Describe<app::LoadSceneState>() {
    return Class<app::LoadSceneState>("App.LoadSceneState").Needs<Scope, Later<app::GlobalStateMachine>>();
}
