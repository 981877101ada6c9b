#pragma once

#include "engine/core/Needs.h"
#include "states/IGameState.h"

namespace foundation {
class IDependentRandom;
}

namespace notices {
class RewardNoticeController;
}

namespace persistence {
class SerializationService;
}

namespace world {
class EcsRunner;
}

namespace states {

class GameStateMachine;
class PauseOverlayGameStateMachine;

// Does nothing when another screen is open already.
void ShowFarmAfterStart(GameStateMachine& screens);

// Nothing lies over the screens.
class EmptyPauseOverlayGameState final : public IPauseOverlayGameState, public shell::IEnterState {
public:
    EmptyPauseOverlayGameState(Later<GameStateMachine> screens, notices::RewardNoticeController& notices)
        : _screens(screens), _notices(notices) {}

    void OnEnter() override;

private:
    Later<GameStateMachine> _screens;
    notices::RewardNoticeController& _notices;
};

// The player has left the game, maybe for good: all is saved and the world stands still.
class PauseOnGameState final : public IPauseOverlayGameState, public shell::IEnterState {
public:
    PauseOnGameState(persistence::SerializationService& saves, world::EcsRunner& runner,
                     Maybe<foundation::IDependentRandom> random)
        : _saves(saves), _runner(runner), _random(random) {}

    void OnEnter() override;

private:
    persistence::SerializationService& _saves;
    world::EcsRunner& _runner;
    Maybe<foundation::IDependentRandom> _random;
};

// The player is back: the world catches up with the time that has passed.
class PauseOffGameState final : public IPauseOverlayGameState, public shell::IEnterState {
public:
    explicit PauseOffGameState(Later<PauseOverlayGameStateMachine> machine) : _machine(machine) {}

    void OnEnter() override;

private:
    Later<PauseOverlayGameStateMachine> _machine;
};

}  // namespace states
