#pragma once

#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace towns {

class DetailedBonusLevelsMediator;
class DetailedBonusLevelsView;

// Shows one bonus level, given by its id, over the list.
class DetailedBonusLevelsGameState final : public states::IGameState,
                                           public shell::IPayloadedState<int>,
                                           public shell::IUiWindowState,
                                           public states::IUpdatable {
public:
    DetailedBonusLevelsGameState(DetailedBonusLevelsMediator& details,
                                 shell::ViewContainer<DetailedBonusLevelsView> view,
                                 states::IGameStateHistoryController& history)
        : _details(details), _view(view), _history(history) {}

    void OnEnter(int levelId) override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }

    DetailedBonusLevelsMediator& _details;
    shell::ViewContainer<DetailedBonusLevelsView> _view;
    states::IGameStateHistoryController& _history;
};

}  // namespace towns
