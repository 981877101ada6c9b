#pragma once

#include "engine/core/Turns.h"
#include "shell/StateMachine.h"
#include "states/IGameState.h"

namespace states {

// What lies over the screens of a level. During play it rests in EmptyPauseOverlayGameState.
class PauseOverlayGameStateMachine final : public shell::BaseStateMachine<IPauseOverlayGameState>,
                                           public ITick {
public:
    explicit PauseOverlayGameStateMachine(Scope& scope)
        : shell::BaseStateMachine<IPauseOverlayGameState>(scope), _scope(scope) {}

    // Returns to the window that welcomes the player back, with what it offered before. What was claimed is
    // not offered again.
    void GoBack();

    void OnTick(float seconds) override;

private:
    Scope& _scope;
};

}  // namespace states
