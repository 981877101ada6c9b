#include "states/Classes.h"

#include "engine/core/Type.h"

namespace states {

class ApplicationPauseController;
class CoreGameState;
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

}  // namespace states

TypeList states::Classes() {
    return TypeList()
        .Add<GameStateMachine, PauseOverlayGameStateMachine, ApplicationPauseController>()
        .Add<Screens, FarmButtons, IdleHints>()
        .Add<CoreGameState, StartLevelGameState, ExitLevelGameState>()
        .Add<EmptyPauseOverlayGameState, PauseOnGameState, PauseOffGameState>();
}
