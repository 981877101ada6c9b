#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"

namespace states {
class GameStateMachine;
}
namespace world {
class GameWorld;
}

namespace events {

class EndSimpleRatingEventView;

// Tells that the event is over, and leads to what the player has earned.
class EndSimpleRatingEventController {
public:
    EndSimpleRatingEventController(shell::ViewContainer<EndSimpleRatingEventView> view,
                                   Later<states::GameStateMachine> screens, const world::GameWorld& game)
        : _view(view), _screens(screens), _game(game) {}

    void Initialize(Lifetime& visit, Callback<void()> goBack);
    void Dispose();

private:
    void ShowRewardsWindow(const Callback<void()>& goBack) const;
    bool IsRewarded() const;

    shell::ViewContainer<EndSimpleRatingEventView> _view;
    Later<states::GameStateMachine> _screens;
    const world::GameWorld& _game;
};

}  // namespace events
