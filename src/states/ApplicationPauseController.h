#pragma once

#include "engine/core/Needs.h"

namespace economy {
class IFinanceProcessor;
}

namespace tutorial {
class ITutorial;
}

namespace world {
class GameWorld;
}

namespace states {

class GameStateMachine;
class PauseOverlayGameStateMachine;

// Decides whether the game pauses when the player looks away. What must not be interrupted goes on.
class ApplicationPauseController {
public:
    ApplicationPauseController(GameStateMachine& screens, PauseOverlayGameStateMachine& overlay,
                               world::GameWorld& game, tutorial::ITutorial& tutorial,
                               Maybe<economy::IFinanceProcessor> finance)
        : _screens(screens), _overlay(overlay), _game(game), _tutorial(tutorial), _finance(finance) {}

    void OnApplicationPause(bool paused);

private:
    bool MayPause() const;

    GameStateMachine& _screens;
    PauseOverlayGameStateMachine& _overlay;
    world::GameWorld& _game;
    tutorial::ITutorial& _tutorial;
    Maybe<economy::IFinanceProcessor> _finance;
    bool _isPaused = false;
};

}  // namespace states
