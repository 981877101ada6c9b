#pragma once

#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace economy {
class IFinanceProcessor;
class IncomeBoostController;
}  // namespace economy
namespace world {
class GameWorld;
}

namespace offers {

class IncomeBoostView;

// The player looks at the boost of all income and raises it with videos.
class IncomeBoostGameState final : public states::IGameState,
                                   public shell::IEnterState,
                                   public states::IUpdatable {
public:
    IncomeBoostGameState(states::IGameStateHistoryController& history,
                         shell::ViewContainer<IncomeBoostView> view, economy::IncomeBoostController& boost,
                         economy::IFinanceProcessor& finance, world::GameWorld& game)
        : _history(history), _view(view), _boost(boost), _finance(finance), _game(game) {}

    void OnEnter() override;
    void OnExit() override;
    void Update() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }
    Promise<> WatchVideo();

    states::IGameStateHistoryController& _history;
    shell::ViewContainer<IncomeBoostView> _view;
    economy::IncomeBoostController& _boost;
    economy::IFinanceProcessor& _finance;
    world::GameWorld& _game;
    bool _isWatching = false;
};

}  // namespace offers
