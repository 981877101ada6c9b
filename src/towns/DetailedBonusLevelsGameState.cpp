#include "towns/DetailedBonusLevelsGameState.h"

#include "towns/DetailedBonusLevelsMediator.h"
#include "towns/DetailedBonusLevelsView.h"

namespace towns {

void DetailedBonusLevelsGameState::OnEnter(int levelId) {
    _details.Open(levelId);
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->ResetScroll();
}

void DetailedBonusLevelsGameState::OnExit() { _details.Close(); }
void DetailedBonusLevelsGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void DetailedBonusLevelsGameState::OnCloseWindow() { _view->Hide(); }
void DetailedBonusLevelsGameState::Update() { _details.Update(); }

}  // namespace towns

template<>
Type Describe<towns::DetailedBonusLevelsGameState>() {
    using namespace towns;
    return Class<DetailedBonusLevelsGameState>("Towns.DetailedBonusLevelsGameState")
        .Needs<DetailedBonusLevelsMediator, shell::ViewContainer<DetailedBonusLevelsView>,
               states::IGameStateHistoryController>();
}
