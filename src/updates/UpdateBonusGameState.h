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

// Gives the player in his town what an update of the game has brought, and then the gift of the day. No flow
// reaches it: for presents in assets/data/constants/game_updates.json, `ProcessGameLoaded` becomes a step
// behind FindTown in app/LoadState.cpp, and whoever enters DailyBonusGameState enters this one.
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
