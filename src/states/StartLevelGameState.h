#pragma once

#include "engine/core/Scope.h"
#include "shell/StartSteps.h"
#include "states/IGameState.h"
#include "world/ILevelStart.h"

class Clock;

namespace economy {
class IFinanceProcessor;
class LevelsService;
class ManagerAutoPriceInitializeSystem;
}  // namespace economy

namespace shell {
class DefinitionsHolder;
class UIWindowContainer;
}  // namespace shell

namespace tutorial {
class ITutorial;
class LockScreenView;
}  // namespace tutorial

namespace world {
class EcsRunner;
class GameWorld;
}  // namespace world

namespace states {

class GameStateMachine;
class PauseOverlayGameStateMachine;

// The first state of every level: makes it ready to be played, and then welcomes the player.
class StartLevelGameState final : public IGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory | DisablePause;

    StartLevelGameState(Lifetime& life, Later<GameStateMachine> machine,
                        Later<PauseOverlayGameStateMachine> overlay, world::GameWorld& game,
                        world::EcsRunner& runner, economy::LevelsService& levels,
                        const shell::DefinitionsHolder& definitions, tutorial::ITutorial& tutorial,
                        Maybe<economy::IFinanceProcessor> finance,
                        economy::ManagerAutoPriceInitializeSystem& managerPrices,
                        tutorial::LockScreenView& lockScreen, const shell::UIWindowContainer& windows,
                        Every<world::ILevelStart> parts, Clock& clock, shell::IStartFailure& failure);

    void OnEnter() override;

    Lifetime& life;

private:
    using Names = std::span<const std::string_view>;

    Promise<> Start();
    Promise<> WriteLevel();
    Promise<> InitializeParts();
    Promise<> InitializeTogether();
    Promise<> InitializeSystems();
    Promise<> InitializeLast();
    Promise<> Pause();
    Promise<> CompleteLoad();
    Promise<> OpenFinance();

    void ShowStageNumber() const;
    Promise<> InTurn(Names names);
    world::ILevelStart* Find(std::string_view name) const;

    Later<GameStateMachine> _machine;
    Later<PauseOverlayGameStateMachine> _overlay;
    world::GameWorld& _game;
    world::EcsRunner& _runner;
    economy::LevelsService& _levels;
    const shell::DefinitionsHolder& _definitions;
    tutorial::ITutorial& _tutorial;
    Maybe<economy::IFinanceProcessor> _finance;
    economy::ManagerAutoPriceInitializeSystem& _managerPrices;
    tutorial::LockScreenView& _lockScreen;
    const shell::UIWindowContainer& _windows;
    Every<world::ILevelStart> _parts;
    Clock& _clock;
    shell::IStartFailure& _failure;
};

}  // namespace states
