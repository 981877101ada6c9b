#include "welcome/WelcomeBackStates.h"

#include "engine/core/Clock.h"
#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "persistence/SerializationService.h"
#include "shell/LoaderController.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ITutorial.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

namespace welcome {

namespace {

using persistence::Operation;
using persistence::SerializationScope;

// While the world catches up, its state in between must not replace the saved farm.
constexpr persistence::SerializationTag allowedByWelcomeBack("AllowedByWelcomeBack",
                                                             {SerializationScope::Global,
                                                              SerializationScope::Location});

}  // namespace

WelcomeBackGameState::WelcomeBackGameState(Later<states::PauseOverlayGameStateMachine> machine,
                                           const world::EcsWorlds& worlds, world::EcsRunner& runner,
                                           persistence::SerializationService& saves,
                                           shell::LoaderController& loader, tutorial::ITutorial& tutorial,
                                           Maybe<IWelcomeBack> welcome, Clock& clock)
    : _machine(machine),
      _worlds(worlds),
      _runner(runner),
      _saves(saves),
      _loader(loader),
      _tutorial(tutorial),
      _welcome(welcome),
      _clock(clock) {}

void WelcomeBackGameState::OnEnter() {
    _loader.Hide();
    _worlds.Game()->Set<world::WelcomeBackPending>(false);
    if (_tutorial.HasActiveStep()) {
        _machine->Enter<AfterWelcomeBackGameState>();
        return;
    }
    _saves.EnableTag(allowedByWelcomeBack, Operation::Write, false);
    if (_worlds.Game()->Has<world::MissedAbsence>()) {
        _worlds.Game()->Remove<world::MissedAbsence>();  // from here on the saved times account for it
    }
    Welcome(nullptr);
}

void WelcomeBackGameState::OnEnter(IWelcomeBack::Model offered) { Welcome(std::move(offered)); }

// Whatever fails, the player gets to the farm.
Promise<> WelcomeBackGameState::Welcome(IWelcomeBack::Model offered) {
    try {
        co_await CatchUpAndOffer(std::move(offered));
    } catch (const std::exception&) {
        LogException(std::current_exception(), "WelcomeBackGameState");
    }
    _machine->Enter<AfterWelcomeBackGameState>();
}

Promise<> WelcomeBackGameState::CatchUpAndOffer(IWelcomeBack::Model offered) {
    if (_welcome) {
        if (!offered) {
            _welcome->CalculateGlobalTimers();
            offered = _welcome->Calculate();
        }
        const Promise<> closed = _welcome->OpenAndWaitForClose(offered);
        if (closed.Pending()) {
            AllowSaves();  // else the next absence would replace this one if the player leaves now
        }
        co_await closed;
    }
    co_await _clock.Frames(1);
}

void WelcomeBackGameState::AllowSaves() {
    _saves.EnableTag(allowedByWelcomeBack, Operation::Write, true);
    _saves.Serialize(false);
}

void WelcomeBackGameState::OnExit() {
    if (!_worlds.Game()) {
        return;
    }
    AllowSaves();
    if (_welcome) {
        _welcome->Close();
    }
    _runner.SetAvailable(true);
}

void AfterWelcomeBackGameState::OnEnter() {
    states::ShowFarmAfterStart(*_screens);
    _machine->Enter<states::EmptyPauseOverlayGameState>();
}

void AfterWelcomeBackGameState::OnExit() { _tutorial.Start(); }

}  // namespace welcome

using namespace welcome;

template<>
Type Describe<WelcomeBackGameState>() {
    return Class<WelcomeBackGameState>("Welcome.WelcomeBackGameState")
        .Needs<Later<states::PauseOverlayGameStateMachine>, world::EcsWorlds, world::EcsRunner,
               persistence::SerializationService, shell::LoaderController, tutorial::ITutorial,
               Maybe<IWelcomeBack>, Clock>();
}
template<>
Type Describe<AfterWelcomeBackGameState>() {
    return Class<AfterWelcomeBackGameState>("Welcome.AfterWelcomeBackGameState")
        .Needs<Later<states::PauseOverlayGameStateMachine>, Later<states::GameStateMachine>,
               tutorial::ITutorial>();
}
