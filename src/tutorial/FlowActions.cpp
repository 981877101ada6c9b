#include "definitions/GlobalConstants.h"
#include "definitions/Shop.h"
#include "definitions/ShopFilters.h"
#include "economy/FinanceProcessor.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/EnumName.h"
#include "engine/core/IsAny.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/SerializationService.h"
#include "quests/ILevelQuests.h"
#include "shell/DefinitionsHolder.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "towns/ChangeLevelController.h"
#include "tutorial/Actions.h"
#include "tutorial/GameStates.h"
#include "tutorial/IStatistics.h"
#include "tutorial/ITutorial.h"
#include "tutorial/TutorialActionFactory.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <algorithm>

namespace tutorial {

namespace {

constexpr double partsAppear = .3;  // seconds for a part of the main screen to appear

std::vector<Promise<>> StartAll(Lifetime& step, const TutorialActions& actions,
                                TutorialActionFactory& factory) {
    std::vector<Promise<>> started;
    for (const auto& action : actions) {
        started.push_back(factory.Execute(step, *action));
    }
    return started;
}

bool HasLevelOffer(const shop::IShopCatalogue& shop, world::GameWorld& game) {
    return std::ranges::any_of(shop.ShopItems(), [&game](const ShopItemModel* item) {
        const IViewFilter* filter = item->viewFilter.get();
        return filter && IsAny<LevelOfferViewFilter>(*filter) && shop::IsAvailable(*item, game);
    });
}

// The step ends first: until then nothing is saved, and in the next town it would start over.
Promise<> LeaveAfterStep(Lifetime&, int levelId, ITutorial& tutorial, towns::ChangeLevelController& ways) {
    co_await tutorial.StepsFinished();
    ways.StartNewLevel(levelId);
}

}  // namespace

// Takes effect at once: the next step begins with a save.
Promise<> RunAllowSerialization(Lifetime&, const definitions::AllowSerialization& action,
                                world::GameWorld& game, persistence::PlayerGlobalsService& globals,
                                persistence::SerializationService& saves) {
    game.Set<world::SerializationAllowed>(action.allowGame);
    globals.Data()->autoEcsSerialization = action.allowGame;
    saves.EnableTag(persistence::SerializationTag::DisableByGameplay, persistence::Operation::Write,
                    action.allowGame);
    return {};
}

Promise<> RunAnalyticsEvent(Lifetime&, const AnalyticsEvent& action, Maybe<IStatistics> statistics) {
    if (statistics) {
        statistics->TutorialStep(action.step);
    }
    return {};
}

Promise<> RunAnyOfActions(Lifetime& step, const AnyOfActions& action, TutorialActionFactory& factory) {
    co_await Any(StartAll(step, action.actions, factory));
}

Promise<> RunParallelActions(Lifetime& step, const ParallelActions& action, TutorialActionFactory& factory) {
    return All(StartAll(step, action.actions, factory));
}

Promise<> RunChangeUIVisibility(Lifetime&, const ChangeUIVisibility& action, world::GameWorld& game,
                                Clock& clock) {
    for (const EnumName& part : NamesOf(ViewAvailableShowType())) {
        const auto type = static_cast<ViewAvailableShowType>(part.value);
        if (action.allUi || type == action.viewAvailableShowType) {
            SetAvailable(game, type, action.isVisible);
        }
    }
    return clock.Real(partsAppear);
}

Promise<> RunForceGameState(Lifetime&, const ForceGameState& action, states::GameStateMachine& screens,
                            states::PauseOverlayGameStateMachine& overlay, Clock& clock) {
    while (!overlay.IsActive<states::EmptyPauseOverlayGameState>()) {
        co_await clock.Frames(1);
    }
    screens.Enter(ClassOf(action.statesEnum));
}

// Without the notices: these wait for the end of the step.
Promise<> RunGiveRewards(Lifetime&, const GiveRewards& action, economy::FinanceProcessor& finance) {
    for (const Reward& reward : action.rewards) {
        co_await finance.Give(reward, {}, RewardViewOptions::DisableNotify);
    }
}

Promise<> RunManagerLevelCondition(Lifetime&, const ManagerLevelCondition& action, world::GameWorld& game,
                                   economy::LevelsService& levels) {
    const std::vector<Entity> managers =
        world::GetManagerEntities(game, action.resourceType, levels.LevelType());
    if (managers.empty() || managers.front().Get<world::Manager>().level > action.levelThreshold) {
        Deferred<> rest;
        rest.Cancel();
        return rest.Get();
    }
    return {};
}

Promise<> RunPassTutorial(Lifetime&, const PassTutorial&, world::GameWorld& game) {
    game.Set<world::TutorialPassed>(true);
    return {};
}

Promise<> RunShowNextQuest(Lifetime&, const ShowNextQuest&, quests::ILevelQuests& quests,
                           const shell::DefinitionsHolder& definitions) {
    quests.InitializeAvailableQuests(definitions.Get<GlobalConstants>().tutorialFirstQuestsCount);
    return {};
}

Promise<> RunSwitchToLevel(Lifetime&, const SwitchToLevel& action, Lifetime& level,
                           economy::LevelsService& levels, ITutorial& tutorial,
                           towns::ChangeLevelController& ways) {
    if (levels.LevelId() != action.levelId) {
        LeaveAfterStep(level, action.levelId, tutorial, ways);
    }
    return {};
}

Promise<> RunUnlockDailyBonus(Lifetime&, const UnlockDailyBonus&, world::GameWorld& game) {
    game.Set<world::DailyBonusUnlocked>(true);
    return {};
}

Promise<> RunUnlockQuest(Lifetime&, const UnlockQuest&, world::GameWorld& game,
                         quests::ILevelQuests& quests) {
    game.Set<world::QuestUnlocked>(true);
    quests.InitializeAvailableQuests(quests.placesOnPanel);
    return {};
}

// Only once for each player. An update may complete the tutorial of somebody who has already been through it
// and bought the pack.
Promise<> RunUnlockStarterPack(Lifetime&, const UnlockStarterPack&, world::GameWorld& game,
                               const shop::IShopCatalogue& shop) {
    if (!game.Has<world::TutorialPassed>()) {
        game.Set<world::StarterPackQueued>(true);
    }
    game.Set<world::LevelOfferAvailable>(HasLevelOffer(shop, game));
    return {};
}

Promise<> RunWait(Lifetime&, const definitions::Wait& action, Clock& clock) {
    return clock.Real(action.delaySec);
}

Promise<> RunWaitStartAnimation(Lifetime&, const WaitStartAnimation&, Clock& clock) {
    return clock.Frames(1);
}

}  // namespace tutorial
