#include "states/Classes.h"

#include "engine/core/Type.h"

namespace states {

class ApplicationPauseController;
class CoreGameState;
class EmptyPauseOverlayGameState;
class ExitLevelGameState;
class FarmButtons;
class FarmTouch;
class GameStateMachine;
class IdleHints;
class Interruptions;
class PauseOffGameState;
class PauseOnGameState;
class PauseOverlayGameStateMachine;
class Screens;
class StartLevelGameState;

}  // namespace states

TypeList states::Classes() {
    return TypeList()
        .Add<GameStateMachine, PauseOverlayGameStateMachine, ApplicationPauseController>()
        .Add<Screens, Interruptions, FarmButtons, FarmTouch, IdleHints>()
        .Add<CoreGameState, StartLevelGameState, ExitLevelGameState>()
        .Add<EmptyPauseOverlayGameState, PauseOnGameState, PauseOffGameState>();
}
