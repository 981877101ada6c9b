#pragma once

#include "states/IGameState.h"

namespace events {

class EndSimpleRatingEventController;

// The event has ended while the player was in its town.
class EndSimpleRatingEventGameState final : public states::IGameState, public shell::IEnterState {
public:
    EndSimpleRatingEventGameState(EndSimpleRatingEventController& end,
                                  states::IGameStateHistoryController& history)
        : _end(end), _history(history) {}

    void OnEnter() override;
    void OnExit() override;

private:
    EndSimpleRatingEventController& _end;
    states::IGameStateHistoryController& _history;
};

}  // namespace events
