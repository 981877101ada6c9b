#include "shop/PopupOfferGameState.h"

#include "shop/OfferPopupMediator.h"
#include "states/PauseOverlayGameStateMachine.h"

namespace shop {

void PopupOfferGameState::OnEnter(PopupOfferPayload offer) {
    _popup.paid.Subscribe(Visit(), [this] { GoBack(); });
    _popup.finished.Subscribe(Visit(), [this] { GoBack(); });
    _popup.Open(Visit(), offer);
}

void PopupOfferGameState::OnShowWindow(bool isGoingBack) { _popup.Show(isGoingBack); }
void PopupOfferGameState::OnCloseWindow() { _popup.Hide(); }

void PopupOfferPauseGameState::OnEnter(PopupOfferPayload offer) {
    _popup.finished.Subscribe(Visit(), [this] { _machine->GoBack(); });
    _popup.Open(Visit(), offer);
}

void PopupOfferPauseGameState::OnShowWindow(bool isGoingBack) { _popup.Show(isGoingBack); }
void PopupOfferPauseGameState::OnCloseWindow() { _popup.Hide(); }

}  // namespace shop

template<>
Type Describe<shop::PopupOfferGameState>() {
    using namespace shop;
    return Class<PopupOfferGameState>("Shop.PopupOfferGameState")
        .Needs<OfferPopupMediator, states::IGameStateHistoryController>();
}
template<>
Type Describe<shop::PopupOfferPauseGameState>() {
    using namespace shop;
    return Class<PopupOfferPauseGameState>("Shop.PopupOfferPauseGameState")
        .Needs<OfferPopupMediator, Later<states::PauseOverlayGameStateMachine>>();
}
