#pragma once

#include "states/IGameState.h"

namespace events {

class ExitSimpleRatingEventController;

// The player wants to leave the event's town.
class ExitSimpleRatingEventGameState final : public states::IGameState,
                                             public shell::IEnterState,
                                             public states::IUpdatable {
public:
    explicit ExitSimpleRatingEventGameState(ExitSimpleRatingEventController& exit) : _exit(exit) {}

    void OnEnter() override;
    void OnExit() override;
    void Update() override;

private:
    ExitSimpleRatingEventController& _exit;
};

}  // namespace events
