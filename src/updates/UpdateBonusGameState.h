#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "states/IGameState.h"

namespace states {
class GameStateMachine;
class PauseOverlayGameStateMachine;
}  // namespace states

namespace updates {

class GameUpdateActionsController;

// Gives the player in a town what an update of the game has brought, and then the gift of the day. Nothing
// enters it yet: for presents in assets/data/constants/game_updates.json, `ProcessGameLoaded` has to become a
// step after FindTown in app/LoadState.cpp, and whatever enters DailyBonusGameState has to enter this one.
class UpdateBonusGameState final : public states::IPauseOverlayGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory | DisablePause;

    UpdateBonusGameState(Later<states::PauseOverlayGameStateMachine> machine,
                         Later<states::GameStateMachine> screens, GameUpdateActionsController& updates)
        : _machine(machine), _screens(screens), _updates(updates) {}

    void OnEnter() override;

private:
    Promise<> Give();

    Later<states::PauseOverlayGameStateMachine> _machine;
    Later<states::GameStateMachine> _screens;
    GameUpdateActionsController& _updates;
};

}  // namespace updates
