#include "states/StartLevelGameState.h"

#include "definitions/GlobalConstants.h"
#include "economy/IFinanceProcessor.h"
#include "economy/LevelsService.h"
#include "economy/ManagerAutoPriceInitializeSystem.h"
#include "engine/core/Clock.h"
#include "shell/DefinitionsHolder.h"
#include "shell/UIWindowContainer.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "welcome/WelcomeBackStates.h"
#include "tutorial/ITutorial.h"
#include "tutorial/LockScreenView.h"
#include "ui/StageNumberView.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Offers.h"

#include <algorithm>

namespace states {

namespace {

constexpr std::string_view first[] = {
    "BonusLevelsController",
    "ShopController",
    "ShopItemController",
    "ShopMediator",
};
constexpr std::string_view together[] = {
    "OneTimeOfferController",     "RateUsController",     "TutorialController",   "ShopBadgeMediator",
    "BuildingResourceController", "GameEventsController", "CollectionController", "TutorialNpcController",
};
constexpr std::string_view last[] = {
    "IncomeBoostController",
    "GlobalQuestController",
    "ManagersGameState",
};

constexpr double pauseBeforeWelcome = 1;
constexpr int firstPasses = 4;  // so that incomes, prices and goods are right in the first frame

void ReleaseStarterPack(world::GameWorld& game, int firstLevel) {
    if (game.Has<world::StarterPackQueued>() && game.Get<world::LevelId>().value >= firstLevel) {
        game.Set<world::StarterPackQueued>(false);
        game.Set<world::StarterPackAvailable>(true);
    }
}

}  // namespace

StartLevelGameState::StartLevelGameState(
    Lifetime& scopeLife, Later<GameStateMachine> machine, Later<PauseOverlayGameStateMachine> overlay,
    world::GameWorld& game, world::EcsRunner& runner, economy::LevelsService& levels,
    const shell::DefinitionsHolder& definitions, tutorial::ITutorial& tutorial,
    Maybe<economy::IFinanceProcessor> finance, economy::ManagerAutoPriceInitializeSystem& managerPrices,
    tutorial::LockScreenView& lockScreen, const shell::UIWindowContainer& windows,
    Every<world::ILevelStart> parts, Clock& clock, shell::IStartFailure& failure)
    : life(scopeLife),
      _machine(machine),
      _overlay(overlay),
      _game(game),
      _runner(runner),
      _levels(levels),
      _definitions(definitions),
      _tutorial(tutorial),
      _finance(finance),
      _managerPrices(managerPrices),
      _lockScreen(lockScreen),
      _windows(windows),
      _parts(parts),
      _clock(clock),
      _failure(failure) {}

void StartLevelGameState::OnEnter() { Start(); }

Promise<> StartLevelGameState::Start() {
    using Me = StartLevelGameState;
    static constexpr shell::StartStep<Me> steps[] = {
        {"PlatformSDK.TrackGameLoadFinish"},
        {"Level", &Me::WriteLevel},
        {"AnalyticsManager"},
        {"CameraBounds"},
        {"Controllers", &Me::InitializeParts},
        {"Controllers", &Me::InitializeTogether},
        {"Systems", &Me::InitializeSystems},
        {"Controllers", &Me::InitializeLast},
        {"Pause", &Me::Pause},
        {"LevelLoadCompleted", &Me::CompleteLoad},
        {"Finance", &Me::OpenFinance},
        {"AnalyticsController.TrackOfferGet"},
    };
    co_await shell::RunSteps<Me>(life, *this, steps, _failure);
    _overlay->Enter<welcome::WelcomeBackGameState>();
}

Promise<> StartLevelGameState::WriteLevel() {
    const bool isEvent = _levels.LevelType() == definitions::LevelType::ThematicEvent;
    _game.Replace<world::LevelId>(_levels.LevelId());
    _game.Set<world::UseEventPieCurrency>(isEvent);
    if (const auto* event = _game.Try<world::CurrentThematicEvent>(); event && isEvent) {
        world::CurrentThematicEvent visited = *event;
        visited.isVisited = true;
        _game.Replace<world::CurrentThematicEvent>(std::move(visited));
    }
    ReleaseStarterPack(_game, _definitions.Get<definitions::GlobalConstants>().starterPackUnlockLvl);
    return {};
}

Promise<> StartLevelGameState::InitializeParts() { return InTurn(first); }
Promise<> StartLevelGameState::InitializeLast() { return InTurn(last); }
Promise<> StartLevelGameState::InitializeSystems() { return _runner.Initialise(); }
Promise<> StartLevelGameState::Pause() { return _clock.Real(pauseBeforeWelcome); }

Promise<> StartLevelGameState::InTurn(Names names) {
    for (const std::string_view name : names) {
        if (world::ILevelStart* part = Find(name)) {
            co_await part->Initialize();
        }
    }
}

Promise<> StartLevelGameState::InitializeTogether() {
    std::vector<Promise<>> started;
    for (const std::string_view name : together) {
        if (world::ILevelStart* part = Find(name)) {
            started.push_back(part->Initialize());
        }
    }
    return All(started);
}

world::ILevelStart* StartLevelGameState::Find(std::string_view name) const {
    for (world::ILevelStart* part : _parts) {
        if (ShortNameOf(typeid(*part)) == name) {
            return part;
        }
    }
    return nullptr;
}

// A town is counted among those of its kind.
void StartLevelGameState::ShowStageNumber() const {
    const definitions::LevelType type = _levels.LevelType();
    const auto number =
        std::ranges::count_if(_levels.AllLevels(), [this, type](const definitions::LevelModel& level) {
            return level.levelType == type && level.id <= _levels.LevelId();
        });
    for (ui::StageNumberView* view : _windows.GetWindows<ui::StageNumberView>()) {
        view->SetStageParameters(type, static_cast<int>(number));
    }
}

Promise<> StartLevelGameState::CompleteLoad() {
    _runner.GetSystems("Render")->Run();
    _machine->backButtonEnabled = !_tutorial.HasActiveStep();
    _lockScreen.Unlock();
    _levels.DoLevelLoadCompleted();
    ShowStageNumber();
    for (int i = 0; i < firstPasses; ++i) {
        _runner.GetSystems("Logic")->Run();
    }
    _managerPrices.InitializeAfterSystemsUpdated();
    return {};
}

Promise<> StartLevelGameState::OpenFinance() { return _finance ? _finance->AfterLevelLoaded() : Promise<>(); }

}  // namespace states

template<>
Type Describe<states::StartLevelGameState>() {
    return Class<states::StartLevelGameState>("States.StartLevelGameState")
        .Needs<Lifetime, Later<states::GameStateMachine>, Later<states::PauseOverlayGameStateMachine>,
               world::GameWorld, world::EcsRunner, economy::LevelsService, shell::DefinitionsHolder,
               tutorial::ITutorial, Maybe<economy::IFinanceProcessor>,
               economy::ManagerAutoPriceInitializeSystem, tutorial::LockScreenView, shell::UIWindowContainer,
               Every<world::ILevelStart>, Clock, shell::IStartFailure>();
}
