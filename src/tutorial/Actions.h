#pragma once

#include "definitions/TutorialActions.h"
#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"
#include "tutorial/ByKind.h"

class Clock;
class Sounds;

namespace economy {
class FinanceProcessor;
class LevelsService;
}  // namespace economy

namespace persistence {
class PlayerGlobalsService;
class SerializationService;
}  // namespace persistence

namespace quests {
class ILevelQuests;
}

namespace shell {
class DefinitionsHolder;
}

namespace shop {
class IShopCatalogue;
}

namespace states {
class GameStateMachine;
class PauseOverlayGameStateMachine;
}  // namespace states

namespace towns {
class ChangeLevelController;
}

namespace ui {
class CameraMove;
}

namespace world {
class GameWorld;
}

// What each action does. Whatever an action starts ends with its step.
namespace tutorial {

class IStatistics;
class ITutorial;
class LockScreenView;
class TapGuide;
class TutorialActionFactory;
class TutorialNpcController;
class TutorialView;
class TutorialWomanView;

using namespace definitions;

// The course of a step, the player's progress, and the state of the game.
Promise<> RunAllowSerialization(Lifetime&, const definitions::AllowSerialization& action,
                                world::GameWorld& game, persistence::PlayerGlobalsService& globals,
                                persistence::SerializationService& saves);
Promise<> RunAnalyticsEvent(Lifetime&, const AnalyticsEvent& action, Maybe<IStatistics> statistics);
Promise<> RunAnyOfActions(Lifetime& step, const AnyOfActions& action, TutorialActionFactory& factory);
Promise<> RunParallelActions(Lifetime& step, const ParallelActions& action, TutorialActionFactory& factory);
Promise<> RunChangeUIVisibility(Lifetime&, const ChangeUIVisibility& action, world::GameWorld& game,
                                Clock& clock);
Promise<> RunForceGameState(Lifetime& step, const ForceGameState& action, states::GameStateMachine& screens,
                            states::PauseOverlayGameStateMachine& overlay, Clock& clock);
Promise<> RunGiveRewards(Lifetime& step, const GiveRewards& action, economy::FinanceProcessor& finance);
Promise<> RunManagerLevelCondition(Lifetime& step, const ManagerLevelCondition& action,
                                   world::GameWorld& game, economy::LevelsService& levels);
Promise<> RunPassTutorial(Lifetime&, const PassTutorial&, world::GameWorld& game);
Promise<> RunShowNextQuest(Lifetime&, const ShowNextQuest&, quests::ILevelQuests& quests,
                           const shell::DefinitionsHolder& definitions);
Promise<> RunSwitchToLevel(Lifetime&, const SwitchToLevel& action, Lifetime& level,
                           economy::LevelsService& levels, ITutorial& tutorial,
                           towns::ChangeLevelController& ways);
Promise<> RunUnlockDailyBonus(Lifetime&, const UnlockDailyBonus&, world::GameWorld& game);
Promise<> RunUnlockQuest(Lifetime&, const UnlockQuest&, world::GameWorld& game, quests::ILevelQuests& quests);
Promise<> RunUnlockStarterPack(Lifetime&, const UnlockStarterPack&, world::GameWorld& game,
                               const shop::IShopCatalogue& shop);
Promise<> RunWait(Lifetime&, const definitions::Wait& action, Clock& clock);
Promise<> RunWaitStartAnimation(Lifetime&, const WaitStartAnimation&, Clock& clock);

// What the player sees and taps.
Promise<> RunShowText(Lifetime& step, const ShowText& action, TutorialView& view, Sounds& sounds);
Promise<> RunHideText(Lifetime&, const HideText&, TutorialView& view);
Promise<> RunDisplayNpcMonologue(Lifetime& step, const DisplayNpcMonologue& action, TutorialView& view,
                                 TutorialNpcController& npcs, const TapGuide& guide, Sounds& sounds);
Promise<> RunHideNpcMonologue(Lifetime&, const HideNpcMonologue&, TutorialView& view,
                              TutorialNpcController& npcs);
Promise<> RunShowNpc(Lifetime&, const ShowNpc& action, TutorialView& view, TutorialNpcController& npcs);
Promise<> RunHideNpc(Lifetime&, const HideNpc& action, TutorialNpcController& npcs);
Promise<> RunShowGirl(Lifetime&, const ShowGirl& action, TutorialView& view, TutorialWomanView& girl);
Promise<> RunHideGirl(Lifetime&, const HideGirl&, TutorialWomanView& girl);
Promise<> RunShowUIArrow(Lifetime&, const ShowUIArrow& action, TapGuide& guide);
Promise<> RunHideUIArrow(Lifetime&, const HideUIArrow&, TapGuide& guide);
Promise<> RunClickOnButton(Lifetime& step, const ClickOnButton& action, TapGuide& guide);
Promise<> RunClickOnBuilding(Lifetime& step, const ClickOnBuilding& action, TapGuide& guide);
Promise<> RunFocusOnBuilding(Lifetime& step, const FocusOnBuilding& action, world::GameWorld& game,
                             ui::CameraMove& camera);
Promise<> RunLockScreen(Lifetime&, const LockScreen& action, LockScreenView& lockScreen,
                        ui::CameraMove& camera);

}  // namespace tutorial
