#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "states/IGameState.h"
#include "welcome/IWelcomeBack.h"

class Clock;

namespace persistence {
class SerializationService;
}

namespace shell {
class LoaderController;
}

namespace states {
class GameStateMachine;
class PauseOverlayGameStateMachine;
}  // namespace states

namespace tutorial {
class ITutorial;
}

namespace world {
class EcsRunner;
class EcsWorlds;
}  // namespace world

namespace welcome {

// Comes at the start of a level and after each pause: the world catches up with the time that has passed, and
// the player is offered what was earned meanwhile. Until this state is left, the world stands still.
class WelcomeBackGameState final : public states::IPauseOverlayGameState,
                                   public shell::IEnterState,
                                   public shell::IPayloadedState<IWelcomeBack::Model> {
public:
    WelcomeBackGameState(Later<states::PauseOverlayGameStateMachine> machine, const world::EcsWorlds& worlds,
                         world::EcsRunner& runner, persistence::SerializationService& saves,
                         shell::LoaderController& loader, tutorial::ITutorial& tutorial,
                         Maybe<IWelcomeBack> welcome, Clock& clock);

    void OnEnter() override;
    void OnEnter(IWelcomeBack::Model offered) override;  // the same offer again, without catching up
    void OnExit() override;

    IWelcomeBack::Model Offered() const { return _welcome ? _welcome->Unclaimed() : nullptr; }

private:
    Promise<> Welcome(IWelcomeBack::Model offered);  // null: the world catches up first
    Promise<> CatchUpAndOffer(IWelcomeBack::Model offered);
    void AllowSaves();

    Later<states::PauseOverlayGameStateMachine> _machine;
    const world::EcsWorlds& _worlds;
    world::EcsRunner& _runner;
    persistence::SerializationService& _saves;
    shell::LoaderController& _loader;
    tutorial::ITutorial& _tutorial;
    Maybe<IWelcomeBack> _welcome;
    Clock& _clock;
};

// The player is on the farm. The first time, the tutorial goes on there.
class AfterWelcomeBackGameState final : public states::IPauseOverlayGameState, public shell::IEnterState {
public:
    AfterWelcomeBackGameState(Later<states::PauseOverlayGameStateMachine> machine,
                              Later<states::GameStateMachine> screens, tutorial::ITutorial& tutorial)
        : _machine(machine), _screens(screens), _tutorial(tutorial) {}

    void OnEnter() override;
    void OnExit() override;

private:
    Later<states::PauseOverlayGameStateMachine> _machine;
    Later<states::GameStateMachine> _screens;
    tutorial::ITutorial& _tutorial;
};

}  // namespace welcome
