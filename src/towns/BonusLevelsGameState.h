#pragma once

#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace world {
class GameWorld;
}

namespace towns {

class BonusLevelsMediator;
class BonusLevelsView;

// The list of all bonus levels, from which the player opens one.
class BonusLevelsGameState final : public states::IGameState,
                                   public shell::IEnterState,
                                   public shell::IUiWindowState,
                                   public states::IUpdatable {
public:
    static constexpr Traits traits = FullScreenWindow;

    BonusLevelsGameState(BonusLevelsMediator& list, shell::ViewContainer<BonusLevelsView> view,
                         states::IGameStateHistoryController& history, world::GameWorld& game)
        : _list(list), _view(view), _history(history), _game(game) {}

    void OnEnter() override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }

    BonusLevelsMediator& _list;
    shell::ViewContainer<BonusLevelsView> _view;
    states::IGameStateHistoryController& _history;
    world::GameWorld& _game;
};

}  // namespace towns
