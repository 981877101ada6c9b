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

PopupOfferPauseGameState::PopupOfferPauseGameState(OfferPopupMediator& popup,
                                                   Later<states::PauseOverlayGameStateMachine> machine,
                                                   Clock& clock, const Touch& touch)
    : _popup(popup),
      _machine(machine),
      _buyButton(clock, touch, [this](bool enabled) { _popup.EnablePurchase(enabled); }) {}

// The price lies where the offer was tapped. More taps there may still be meant for the farm.
void PopupOfferPauseGameState::OnEnter(PopupOfferPayload offer) {
    _popup.finished.Subscribe(Visit(), [this] { _machine->GoBack(); });
    _popup.Open(Visit(), offer);
    _buyButton.Start(false);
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
        .Needs<OfferPopupMediator, Later<states::PauseOverlayGameStateMachine>, Clock, Touch>();
}
