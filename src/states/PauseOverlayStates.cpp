#include "states/PauseOverlayStates.h"

#include "engine/core/Clock.h"
#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "foundation/DependentRandom.h"
#include "persistence/SerializationService.h"
#include "shell/LoaderController.h"
#include "shop/RewardNoticeController.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/StartLevelGameState.h"
#include "tutorial/ITutorial.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

namespace states {

namespace {

using persistence::Operation;
using persistence::SerializationScope;

// While the world catches up, the farm of before must not be replaced by a half-way one.
constexpr persistence::SerializationTag allowedByWelcomeBack("AllowedByWelcomeBack",
                                                             {SerializationScope::Global,
                                                              SerializationScope::Location});

void ShowFarmAfterStart(GameStateMachine& screens) {
    if (!screens.CurrentState() || screens.IsActive<StartLevelGameState>()) {
        screens.Enter<CoreGameState>();
    }
}

}  // namespace

WelcomeBackGameState::WelcomeBackGameState(Lifetime& scopeLife, Later<PauseOverlayGameStateMachine> machine,
                                           const world::EcsWorlds& worlds, world::EcsRunner& runner,
                                           persistence::SerializationService& saves,
                                           shell::LoaderController& loader, tutorial::ITutorial& tutorial,
                                           Maybe<IWelcomeBack> welcome, Clock& clock)
    : life(scopeLife),
      _machine(machine),
      _worlds(worlds),
      _runner(runner),
      _saves(saves),
      _loader(loader),
      _tutorial(tutorial),
      _welcome(welcome),
      _clock(clock) {}

void WelcomeBackGameState::OnEnter() {
    _offered = nullptr;
    _loader.Hide();
    _worlds.Game()->Set<world::WelcomeBackPending>(false);
    if (_tutorial.HasActiveStep()) {
        _machine->Enter<AfterWelcomeBackGameState>();
        return;
    }
    _saves.EnableTag(allowedByWelcomeBack, Operation::Write, false);
    _visit = std::make_unique<Lifetime>();
    Welcome(*_visit, true);
}

void WelcomeBackGameState::OnEnter(IWelcomeBack::Model offered) {
    _offered = std::move(offered);
    _visit = std::make_unique<Lifetime>();
    Welcome(*_visit, false);
}

// Whatever fails, the player gets to his farm.
Promise<> WelcomeBackGameState::Welcome(Lifetime& visit, bool catchUp) {
    try {
        co_await CatchUpAndOffer(visit, catchUp);
    } catch (const std::exception&) {
        LogException(std::current_exception(), "WelcomeBackGameState");
    }
    _machine->Enter<AfterWelcomeBackGameState>();
}

Promise<> WelcomeBackGameState::CatchUpAndOffer(Lifetime&, bool catchUp) {
    if (_welcome) {
        if (catchUp) {
            _welcome->CalculateGlobalTimers();
            _offered = _welcome->Calculate();
        }
        co_await _welcome->OpenAndWaitForClose(_offered);
        _offered = nullptr;
    }
    co_await _clock.Frames(1);
}

void WelcomeBackGameState::OnExit() {
    if (_visit) {
        _visit->End();
    }
    if (!_worlds.Game()) {
        return;
    }
    _saves.EnableTag(allowedByWelcomeBack, Operation::Write, true);
    _saves.Serialize(false);
    if (_welcome) {
        _welcome->Close();
    }
    _runner.SetAvailable(true);
}

void AfterWelcomeBackGameState::OnEnter() {
    ShowFarmAfterStart(*_screens);
    if (_bonus && _bonus->IsReady()) {
        _machine->Enter<DailyBonusGameState>();
    } else {
        _machine->Enter<EmptyPauseOverlayGameState>();
    }
}

void DailyBonusGameState::OnEnter() {
    _bonus->Offer().Finally(life, [this] {
        if (_machine->IsActive<DailyBonusGameState>()) {
            _machine->Enter<EmptyPauseOverlayGameState>();
        }
    });
}

void DailyBonusGameState::OnExit() { _bonus->Hide(); }

void EmptyPauseOverlayGameState::OnEnter() {
    ShowFarmAfterStart(*_screens);
    _notices.DequeAll();
}

void PauseOnGameState::OnEnter() {
    _runner.GetSystems("Render")->Run();
    _runner.SetAvailable(false);
    _saves.Serialize(true);
    if (_random) {
        _random->Release();
    }
}

void PauseOffGameState::OnEnter() { _machine->Enter<WelcomeBackGameState>(); }

}  // namespace states

using namespace states;

template<>
Type Describe<WelcomeBackGameState>() {
    return Class<WelcomeBackGameState>("States.WelcomeBackGameState")
        .Needs<Lifetime, Later<PauseOverlayGameStateMachine>, world::EcsWorlds, world::EcsRunner,
               persistence::SerializationService, shell::LoaderController, tutorial::ITutorial,
               Maybe<IWelcomeBack>, Clock>();
}
template<>
Type Describe<AfterWelcomeBackGameState>() {
    return Class<AfterWelcomeBackGameState>("States.AfterWelcomeBackGameState")
        .Needs<Later<PauseOverlayGameStateMachine>, Later<GameStateMachine>, Maybe<IDailyBonus>>();
}
template<>
Type Describe<DailyBonusGameState>() {
    return Class<DailyBonusGameState>("States.DailyBonusGameState")
        .Needs<Lifetime, Later<PauseOverlayGameStateMachine>, Maybe<IDailyBonus>>();
}
template<>
Type Describe<EmptyPauseOverlayGameState>() {
    return Class<EmptyPauseOverlayGameState>("States.EmptyPauseOverlayGameState")
        .Needs<Later<GameStateMachine>, shop::RewardNoticeController>();
}
template<>
Type Describe<PauseOnGameState>() {
    return Class<PauseOnGameState>("States.PauseOnGameState")
        .Needs<persistence::SerializationService, world::EcsRunner, Maybe<foundation::IDependentRandom>>();
}
template<>
Type Describe<PauseOffGameState>() {
    return Class<PauseOffGameState>("States.PauseOffGameState").Needs<Later<PauseOverlayGameStateMachine>>();
}
