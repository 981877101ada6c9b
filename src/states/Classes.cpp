#include "states/Classes.h"

#include "engine/core/Type.h"

namespace states {

class AfterWelcomeBackGameState;
class ApplicationPauseController;
class CoreGameState;
class DailyBonusGameState;
class EmptyPauseOverlayGameState;
class ExitLevelGameState;
class FarmButtons;
class GameStateMachine;
class IdleHints;
class PauseOffGameState;
class PauseOnGameState;
class PauseOverlayGameStateMachine;
class Screens;
class StartLevelGameState;
class WelcomeBackGameState;

}  // namespace states

TypeList states::Classes() {
    return TypeList()
        .Add<GameStateMachine, PauseOverlayGameStateMachine, ApplicationPauseController>()
        .Add<Screens, FarmButtons, IdleHints>()
        .Add<CoreGameState, StartLevelGameState, ExitLevelGameState>()
        .Add<WelcomeBackGameState, AfterWelcomeBackGameState, DailyBonusGameState, EmptyPauseOverlayGameState,
             PauseOnGameState, PauseOffGameState>();
}
