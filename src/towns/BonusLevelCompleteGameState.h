#pragma once

#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace towns {

class BonusLevelCompleteMediator;
class BonusLevelCompleteView;

// The bonus level with this id has enough completed quests. Once its reward is claimed there's no way back.
class BonusLevelCompleteGameState final : public states::IGameState,
                                          public shell::IPayloadedState<int>,
                                          public shell::IUiWindowState {
public:
    BonusLevelCompleteGameState(BonusLevelCompleteMediator& completion,
                                shell::ViewContainer<BonusLevelCompleteView> view,
                                states::IGameStateHistoryController& history)
        : _completion(completion), _view(view), _history(history) {}

    void OnEnter(int levelId) override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack();

    BonusLevelCompleteMediator& _completion;
    shell::ViewContainer<BonusLevelCompleteView> _view;
    states::IGameStateHistoryController& _history;
};

}  // namespace towns
