#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "states/IDailyBonus.h"
#include "states/IGameState.h"
#include "states/IWelcomeBack.h"

class Clock;

namespace foundation {
class IDependentRandom;
}

namespace persistence {
class SerializationService;
}

namespace shell {
class LoaderController;
}

namespace shop {
class RewardNoticeController;
}

namespace tutorial {
class ITutorial;
}

namespace world {
class EcsRunner;
class EcsWorlds;
}  // namespace world

namespace states {

class GameStateMachine;
class PauseOverlayGameStateMachine;

// Comes at the start of a level and after each pause: the world catches up with the time that has passed, and
// the player is offered what was earned meanwhile. Until it is left, the world stands still.
class WelcomeBackGameState final : public IPauseOverlayGameState,
                                   public shell::IEnterState,
                                   public shell::IPayloadedState<IWelcomeBack::Model> {
public:
    WelcomeBackGameState(Lifetime& life, Later<PauseOverlayGameStateMachine> machine,
                         const world::EcsWorlds& worlds, world::EcsRunner& runner,
                         persistence::SerializationService& saves, shell::LoaderController& loader,
                         tutorial::ITutorial& tutorial, Maybe<IWelcomeBack> welcome, Clock& clock);

    void OnEnter() override;
    void OnEnter(IWelcomeBack::Model offered) override;  // the same offer again, without catching up
    void OnExit() override;

    const IWelcomeBack::Model& Offered() const { return _offered; }  // null once it was claimed

    Lifetime& life;

private:
    Promise<> Welcome(Lifetime& visit, bool catchUp);
    Promise<> CatchUpAndOffer(Lifetime& visit, bool catchUp);

    Later<PauseOverlayGameStateMachine> _machine;
    const world::EcsWorlds& _worlds;
    world::EcsRunner& _runner;
    persistence::SerializationService& _saves;
    shell::LoaderController& _loader;
    tutorial::ITutorial& _tutorial;
    Maybe<IWelcomeBack> _welcome;
    Clock& _clock;
    IWelcomeBack::Model _offered;
    std::unique_ptr<Lifetime> _visit;
};

class AfterWelcomeBackGameState final : public IPauseOverlayGameState, public shell::IEnterState {
public:
    AfterWelcomeBackGameState(Later<PauseOverlayGameStateMachine> machine, Later<GameStateMachine> screens,
                              Maybe<IDailyBonus> bonus)
        : _machine(machine), _screens(screens), _bonus(bonus) {}

    void OnEnter() override;

private:
    Later<PauseOverlayGameStateMachine> _machine;
    Later<GameStateMachine> _screens;
    Maybe<IDailyBonus> _bonus;
};

class DailyBonusGameState final : public IPauseOverlayGameState, public shell::IEnterState {
public:
    DailyBonusGameState(Lifetime& scopeLife, Later<PauseOverlayGameStateMachine> machine,
                        Maybe<IDailyBonus> bonus)
        : life(scopeLife), _machine(machine), _bonus(bonus) {}

    void OnEnter() override;
    void OnExit() override;

    Lifetime& life;

private:
    Later<PauseOverlayGameStateMachine> _machine;
    Maybe<IDailyBonus> _bonus;
};

// Nothing lies over the screens.
class EmptyPauseOverlayGameState final : public IPauseOverlayGameState, public shell::IEnterState {
public:
    EmptyPauseOverlayGameState(Later<GameStateMachine> screens, shop::RewardNoticeController& notices)
        : _screens(screens), _notices(notices) {}

    void OnEnter() override;

private:
    Later<GameStateMachine> _screens;
    shop::RewardNoticeController& _notices;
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

class PauseOffGameState final : public IPauseOverlayGameState, public shell::IEnterState {
public:
    explicit PauseOffGameState(Later<PauseOverlayGameStateMachine> machine) : _machine(machine) {}

    void OnEnter() override;

private:
    Later<PauseOverlayGameStateMachine> _machine;
};

}  // namespace states
