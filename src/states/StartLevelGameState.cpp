#include "states/StartLevelGameState.h"

#include "analytics/AnalyticsController.h"
#include "analytics/AnalyticsManager.h"
#include "definitions/GlobalConstants.h"
#include "economy/IAdsController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/LevelsService.h"
#include "economy/ManagerAutoPriceInitializeSystem.h"
#include "engine/core/Clock.h"
#include "sdk/IPlatformSDK.h"
#include "shell/DefinitionsHolder.h"
#include "shell/StartSteps.h"
#include "shell/UIWindowContainer.h"
#include "shop/IShopCatalogue.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "tutorial/ITutorial.h"
#include "tutorial/LockScreenView.h"
#include "ui/StageNumberView.h"
#include "welcome/WelcomeBackStates.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/ILevelStart.h"
#include "world/Levels.h"
#include "world/Offers.h"
#include "world/Player.h"

#include <algorithm>

namespace states {

namespace {

constexpr double pauseBeforeWelcome = 1;  // seconds until the welcome window opens
constexpr int firstPasses = 4;            // so that incomes, prices and goods are right in the first frame

void ReleaseStarterPack(world::GameWorld& game, int firstLevel) {
    if (game.Has<world::StarterPackQueued>() && game.Get<world::LevelId>().value >= firstLevel) {
        game.Set<world::StarterPackQueued>(false);
        game.Set<world::StarterPackAvailable>(true);
    }
}

// The offer was already paid for elsewhere.
void EndSoldOffer(world::GameWorld& game) {
    const auto* sold = game.Try<world::SoldTownOffers>();
    if (sold && std::ranges::count(sold->value, game.Get<world::LevelId>().value) > 0) {
        game.Set<world::LevelOfferAvailable>(false);
    }
}

void TrackGameLoadFinish(Maybe<sdk::IPlatformSDK> sdk) {
    if (sdk) {
        sdk->TrackGameLoadFinish();
    }
}

void WriteLevel(const economy::LevelsService& levels, world::GameWorld& game,
                const shell::DefinitionsHolder& definitions, Maybe<economy::IAdsController> ads) {
    const bool isEvent = levels.LevelType() == definitions::LevelType::ThematicEvent;
    game.Replace<world::LevelId>(levels.LevelId());
    game.Set<world::UseEventPieCurrency>(isEvent);
    game.Set<world::VideosMissing>(ads && !ads->HasVideos());
    if (const auto* event = game.Try<world::CurrentThematicEvent>(); event && isEvent) {
        world::CurrentThematicEvent visited = *event;
        visited.isVisited = true;
        game.Replace<world::CurrentThematicEvent>(std::move(visited));
    }
    ReleaseStarterPack(game, definitions.Get<definitions::GlobalConstants>().starterPackUnlockLvl);
    EndSoldOffer(game);
}

void PrepareParts(Every<world::ILevelStart> parts) {
    for (world::ILevelStart* part : parts) {
        part->BeforeSystems();
    }
}

void StartParts(Every<world::ILevelStart> parts) {
    for (world::ILevelStart* part : parts) {
        part->AfterSystems();
    }
}

Promise<> InitializeSystems(world::EcsRunner& runner) { return runner.Initialise(); }
Promise<> Pause(Clock& clock) { return clock.Real(pauseBeforeWelcome); }

void OpenLevel(world::EcsRunner& runner, tutorial::LockScreenView& lockScreen,
               economy::LevelsService& levels) {
    runner.GetSystems("Render")->Run();
    lockScreen.Unlock();
    levels.DoLevelLoadCompleted();
}

// A town is counted among those of its kind.
void ShowStageNumber(const economy::LevelsService& levels, const shell::UIWindowContainer& windows) {
    const definitions::LevelType type = levels.LevelType();
    const auto number =
        std::ranges::count_if(levels.AllLevels(), [&levels, type](const definitions::LevelModel& level) {
            return level.levelType == type && level.id <= levels.LevelId();
        });
    for (ui::StageNumberView* view : windows.GetWindows<ui::StageNumberView>()) {
        view->SetStageParameters(type, static_cast<int>(number));
    }
}

// The results of these passes are on the signs before the loading screen goes.
void RunFirstPasses(world::EcsRunner& runner, economy::ManagerAutoPriceInitializeSystem& managerPrices) {
    for (int i = 0; i < firstPasses; ++i) {
        runner.GetSystems("Logic")->Run();
    }
    managerPrices.InitializeAfterSystemsUpdated();
    runner.GetSystems("Render")->Run();
}

void OpenFinance(Maybe<economy::IFinanceProcessor> finance) {
    if (finance) {
        finance->AfterLevelLoaded();
    }
}

void FollowPlayer(analytics::AnalyticsManager& manager) { manager.InitializeAfterDeserialize(); }
void TrackSessionStart(analytics::AnalyticsController& analytics) { analytics.TrackSessionStart(); }
void TrackOffers(analytics::AnalyticsController& analytics, const shop::IShopCatalogue& shop) {
    analytics.TrackOfferGet(shop);
}

using shell::Step;
// The second half of loading a town, after the steps of app/LoadSceneState.
constexpr shell::StartStep steps[] = {
    Step<TrackGameLoadFinish>("PlatformSDK.TrackGameLoadFinish"),
    Step<WriteLevel>("Level"),
    Step<FollowPlayer>("AnalyticsManager"),
    Step<PrepareParts>("Controllers"),
    Step<InitializeSystems>("Systems"),
    Step<TrackSessionStart>("AnalyticsController.TrackSessionStart"),
    Step<StartParts>("Controllers"),
    Step<Pause>("Pause"),
    Step<OpenLevel>("LevelLoadCompleted"),
    Step<ShowStageNumber>("StageNumber"),
    Step<RunFirstPasses>("FirstPasses"),
    Step<OpenFinance>("Finance"),
    Step<TrackOffers>("AnalyticsController.TrackOfferGet"),
};

}  // namespace

void StartLevelGameState::OnEnter() { Start(); }

Promise<> StartLevelGameState::Start() {
    co_await shell::RunSteps(Visit(), _scope, steps);
    _overlay->Enter<welcome::WelcomeBackGameState>();
}

}  // namespace states

template<>
Type Describe<states::StartLevelGameState>() {
    return Class<states::StartLevelGameState>("States.StartLevelGameState")
        .Needs<Scope, Later<states::PauseOverlayGameStateMachine>>();
}
