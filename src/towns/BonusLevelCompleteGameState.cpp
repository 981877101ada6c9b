#include "towns/BonusLevelCompleteGameState.h"

#include "towns/BonusLevelCompleteMediator.h"
#include "towns/BonusLevelCompleteView.h"

namespace towns {

void BonusLevelCompleteGameState::OnEnter(int levelId) {
    _completion.Open(levelId);
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
}

void BonusLevelCompleteGameState::OnExit() { _completion.Close(); }
void BonusLevelCompleteGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void BonusLevelCompleteGameState::OnCloseWindow() { _view->Hide(); }

void BonusLevelCompleteGameState::GoBack() {
    if (!_completion.IsClaimed()) {
        _history.GoBackFrom(*this);
    }
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelCompleteGameState>() {
    using namespace towns;
    return Class<BonusLevelCompleteGameState>("Towns.BonusLevelCompleteGameState")
        .Needs<BonusLevelCompleteMediator, shell::ViewContainer<BonusLevelCompleteView>,
               states::IGameStateHistoryController>();
}
