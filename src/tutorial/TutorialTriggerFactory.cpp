#include "tutorial/TutorialTriggerFactory.h"

#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/Scope.h"
#include "notices/RewardNoticeController.h"
#include "quests/ILevelQuests.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ByKind.h"
#include "tutorial/GameStates.h"
#include "ui/IScreens.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"

#include <algorithm>

namespace tutorial {

using namespace definitions;
using notices::RewardNoticeController;
using states::GameStateMachine;
using states::PauseOverlayGameStateMachine;
using world::GameWorld;

namespace {

constexpr double settles = .1;  // how long a screen has to stay, in seconds

void WatchStart(Signal<>& triggered, const GameStartNode&) { triggered.Raise(); }

void WatchLevel(Signal<>& triggered, const CurrentLevelNode& node, Lifetime& level,
                economy::LevelsService& levels) {
    const auto check = [&triggered, &node, &levels] {
        if (levels.LevelId() == node.levelId) {
            triggered.Raise();
        }
    };
    levels.afterLevelLoaded.Subscribe(level, check);
    if (levels.LevelLoadCompleted()) {
        check();
    }
}

// A screen with nothing over it.
struct Screen {
    const Type* wanted;
    GameStateMachine& screens;
    PauseOverlayGameStateMachine& overlay;

    bool IsOpen() const {
        return screens.CurrentStateType() == wanted && overlay.IsActive<states::EmptyPauseOverlayGameState>();
    }
};

Promise<> TellOfScreen(Lifetime&, Signal<>& triggered, Screen screen, RewardNoticeController& notices,
                       Clock& clock) {
    if (screen.IsOpen()) {
        co_await notices.DequeAll();
        co_await clock.Real(settles);
        if (screen.IsOpen()) {
            triggered.Raise();
        }
    }
}

void WatchScreen(Signal<>& triggered, const GameStateActiveNode& node, Lifetime& level,
                 GameStateMachine& screens, PauseOverlayGameStateMachine& overlay,
                 RewardNoticeController& notices, Clock& clock) {
    const Screen screen{&ClassOf(node.targetState), screens, overlay};
    const auto check = [&triggered, screen, &level, &notices, &clock] {
        TellOfScreen(level, triggered, screen, notices, clock);
    };
    for (shell::AnyStateMachine* machine :
         {static_cast<shell::AnyStateMachine*>(&screens), static_cast<shell::AnyStateMachine*>(&overlay)}) {
        machine->afterStateChanged.Subscribe(level, [check](shell::IState*, shell::IState*) { check(); });
    }
    check();
}

void WatchLevelReady(Signal<>& triggered, const LevelReadyNode& node, Lifetime& level,
                     TutorialTriggerFactory& factory, economy::LevelsService& levels, GameWorld& game,
                     GameStateMachine& screens, PauseOverlayGameStateMachine& overlay,
                     RewardNoticeController& notices, const ui::IScreens& windows) {
    static const GameStateActiveNode farm;
    const Screen screen{&ClassOf(farm.targetState), screens, overlay};
    const auto check = [&triggered, &node, &levels, &game, &notices, &windows, screen] {
        const bool isTime =
            node.readyPreset == LevelReadyPreset::Start || game.Has<world::AvailableGoToNextCity>();
        if (isTime && screen.IsOpen() && levels.LevelId() == node.id && !notices.IsActive() &&
            notices.IsQueueEmpty() && !windows.OpensChest()) {
            triggered.Raise();
        }
    };
    Signal<>& farmIsOpen = factory.NewGroup(1).each.front();
    farmIsOpen.Subscribe(level, check);
    levels.afterLevelLoaded.Subscribe(level, check);
    notices.activeChanged.Subscribe(level, [check](bool) { check(); });
    game.Select<world::AvailableGoToNextCity>().added.Subscribe(level, [check](const Change&) { check(); });
    factory.Watch(farm, farmIsOpen);
}

// Triggers once, when the number is in the list.
template<class List>
void WatchList(Signal<>& triggered, int wanted, Lifetime& level, GameWorld& game) {
    auto check = [&triggered, wanted, told = false](const List* list) mutable {
        if (!told && list && std::ranges::count(list->value, wanted) > 0) {
            told = true;
            triggered.Raise();
        }
    };
    const auto shared = std::make_shared<decltype(check)>(check);
    game.Select<List>().added.Subscribe(level,
                                        [shared](const Change& change) { (*shared)(change.After<List>()); });
    (*shared)(game.Try<List>());
}

void WatchQuest(Signal<>& triggered, const QuestCompletedNode& node, Lifetime& level, GameWorld& game) {
    WatchList<world::CompletedQuests>(triggered, node.id, level, game);
}

void WatchStep(Signal<>& triggered, const StepCompletedNode& node, Lifetime& level, GameWorld& game) {
    WatchList<world::PassedTutorialSteps>(triggered, node.id, level, game);
}

void WatchGoal(Signal<>& triggered, const QuestTutorialTriggerNode& node, quests::ILevelQuests& quests) {
    if (node.trigger) {
        quests.Watch(*node.trigger, triggered);
    }
}

void WatchGroup(Signal<>& triggered, const std::vector<TutorialTrigger>& conditions, Lifetime& level,
                TutorialTriggerFactory& factory, bool isSequenced) {
    auto& group = factory.NewGroup(conditions.size());
    for (std::size_t i = 0; i < conditions.size(); ++i) {
        group.each[i].Subscribe(level, [&triggered, &happened = group.happened, i, isSequenced] {
            if (isSequenced && i > 0 && !happened[i - 1]) {
                return;
            }
            happened[i] = true;
            if (std::ranges::count(happened, false) == 0) {
                triggered.Raise();
            }
        });
    }
    for (std::size_t i = 0; i < conditions.size(); ++i) {
        factory.Watch(*conditions[i], group.each[i]);
    }
}

void WatchAll(Signal<>& triggered, const AllNode& node, Lifetime& level, TutorialTriggerFactory& factory) {
    WatchGroup(triggered, node.conditions, level, factory, false);
}

void WatchSequence(Signal<>& triggered, const SequenceNode& node, Lifetime& level,
                   TutorialTriggerFactory& factory) {
    WatchGroup(triggered, node.conditions, level, factory, true);
}

void WatchAny(Signal<>& triggered, const AnyOfNode& node, TutorialTriggerFactory& factory) {
    for (const TutorialTrigger& condition : node.conditions) {
        factory.Watch(*condition, triggered);
    }
}

constexpr ByKind<void, Signal<>, ITutorialTriggerNode> triggerKinds[] = {
    For<WatchStart>(), For<WatchLevel>(), For<WatchScreen>(), For<WatchLevelReady>(), For<WatchQuest>(),
    For<WatchGoal>(),  For<WatchStep>(),  For<WatchAll>(),    For<WatchAny>(),        For<WatchSequence>(),
};

}  // namespace

void TutorialTriggerFactory::Watch(const ITutorialTriggerNode& trigger, Signal<>& triggered) {
    CallFor(trigger, triggerKinds, _scope, triggered);
}

TutorialTriggerFactory::Group& TutorialTriggerFactory::NewGroup(std::size_t size) {
    Group& group = _groups.emplace_back();
    group.each.resize(size);
    group.happened.resize(size);
    return group;
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialTriggerFactory>() {
    return Class<tutorial::TutorialTriggerFactory>("Tutorial.TutorialTriggerFactory").Needs<Scope>();
}
