#include "towns/MapUIView.h"

#include "engine/stage/Button.h"

namespace towns {

void MapUIView::Visit(Fields& f) {
    f("backButton", _backButton)("backButtonView", _backButtonView);
    f("completeAllQuestNotification", _completeAllQuestNotification);
    f("goToNextLevelGO", _goToNextLevelGO)("goToNextLevelBtn", _goToNextLevelBtn);
}

void MapUIView::Created() {
    _backButton->clicked.Subscribe(life, [this] { backClicked.Raise(); });
    _goToNextLevelBtn->clicked.Subscribe(life, [this] { nextLevelClicked.Raise(); });
}

void MapUIView::HideAllUI() {
    SetCompleteAllQuestNotificationVisible(false);
    SetGoToNextLevelVisible(false);
    SetBackVisible(false);
}

void MapUIView::SetCompleteAllQuestNotificationVisible(bool visible) {
    _completeAllQuestNotification->SetActive(visible);
}
void MapUIView::SetGoToNextLevelVisible(bool visible) { _goToNextLevelGO->SetActive(visible); }
void MapUIView::SetBackVisible(bool visible) { _backButtonView->SetActive(visible); }

}  // namespace towns

template<>
Type Describe<towns::MapUIView>() {
    return Class<towns::MapUIView>("Towns.MapUIView");
}
