#pragma once

#include "engine/core/Needs.h"
#include "shop/OfferPayloads.h"
#include "states/IGameState.h"

namespace states {
class PauseOverlayGameStateMachine;
}

namespace shop {

class OfferPopupMediator;

// The player looks at an offer in the town.
class PopupOfferGameState final : public states::IGameState,
                                  public shell::IPayloadedState<PopupOfferPayload>,
                                  public shell::IUiWindowState {
public:
    PopupOfferGameState(OfferPopupMediator& popup, states::IGameStateHistoryController& history)
        : _popup(popup), _history(history) {}

    void OnEnter(PopupOfferPayload offer) override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }

    OfferPopupMediator& _popup;
    states::IGameStateHistoryController& _history;
};

// The same for an offer in the welcome-back window, before the player returns to the town.
class PopupOfferPauseGameState final : public states::IPauseOverlayGameState,
                                       public shell::IPayloadedState<PopupOfferPayload>,
                                       public shell::IUiWindowState {
public:
    PopupOfferPauseGameState(OfferPopupMediator& popup, Later<states::PauseOverlayGameStateMachine> machine)
        : _popup(popup), _machine(machine) {}

    void OnEnter(PopupOfferPayload offer) override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    OfferPopupMediator& _popup;
    Later<states::PauseOverlayGameStateMachine> _machine;
};

}  // namespace shop
