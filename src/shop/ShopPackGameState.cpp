#include "shop/ShopPackGameState.h"

#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "shop/Entries.h"
#include "shop/ShopPackMediator.h"
#include "shop/ShopPackView.h"
#include "world/EcsWorlds.h"

namespace shop {

ShopPackGameState::ShopPackGameState(ShopPackMediator& pack, shell::ViewContainer<ShopPackView> view,
                                     economy::IPurchaseTracker& purchases,
                                     const economy::LevelsService& levels, const world::GameWorld& game,
                                     states::IGameStateHistoryController& history, OfferNews& news,
                                     Clock& clock, const Touch& touch, Stage& stage)
    : _pack(pack),
      _view(view),
      _purchases(purchases),
      _levels(levels),
      _game(game),
      _history(history),
      _news(news),
      _closeButton(clock, [this](bool enabled) { _view->SetBackBtnVisibilityState(enabled); }),
      _buyButton(clock, stage, touch, [this](bool enabled) { _view->EnablePurchase(enabled); }) {}

void ShopPackGameState::OnEnter(ShopPackPayload payload) {
    _payload = std::move(payload);
    _lastCallShowed = false;
    if (!Open()) {
        _history.GoBackFrom(*this);
        return;
    }
    Bind(!_payload.hasBackButtonDelay);
    _news.shown.Raise(About(_payload));
}

// An event town has no such packs.
bool ShopPackGameState::Open() {
    if (_levels.LevelType() == definitions::LevelType::ThematicEvent) {
        return false;
    }
    const definitions::IReward& reward = *_payload.item->reward;
    if (!dynamic_cast<const definitions::PackReward*>(&reward)) {
        LogError("Reward type (" + ShortNameOf(typeid(reward)) + ") is not PackReward");
        return false;
    }
    return _pack.SetPack(_payload.item);
}

void ShopPackGameState::OnEnter() {
    if (_payload.item) {
        Bind(true);
    } else {
        _history.GoBackFrom(*this);
    }
}

void ShopPackGameState::Bind(bool isClosedAtOnce) {
    _closeButton.Start(isClosedAtOnce);
    _buyButton.Start(Visit());
    _view->buyClicked.Subscribe(Visit(), [this] { Buy(); });
    _view->closeClicked.Subscribe(Visit(), [this] { Close(); });
    _view->lastChanceClosed.Subscribe(Visit(), [this] { GoBack(); });
}

void ShopPackGameState::Close() {
    if (_pack.LastChance() && !std::exchange(_lastCallShowed, true)) {
        _view->ShowLastCall();
        _buyButton.Start(Visit());  // the player is leaving, and may already be tapping on the farm
    } else {
        GoBack();
    }
}

void ShopPackGameState::GoBack() {
    if (const auto onClose = std::exchange(_payload.onClose, nullptr)) {
        (*onClose)();
    }
    _history.GoBackFrom(*this);
}

// The window closes before the player gets what was bought: there may be chests to open.
void ShopPackGameState::Buy() {
    if (_purchase && _purchase->Pending()) {
        return;
    }
    const ShopPackPayload bought = _payload;
    _purchase = _purchases.Buy({.prices = {bought.item->price},
                                .reward = bought.item->reward,
                                .give =
                                    [this, item = bought.item, offer = About(bought)] {
                                        _news.purchased.Raise(offer);
                                        Leave(*item);
                                    },
                                .analyticsParamName = "ShopPack"});
}

// If another window lies over this one, it closes when the player comes back to it.
void ShopPackGameState::Leave(const definitions::ShopItemModel& bought) {
    if (_payload.item.get() == &bought) {  // else the player is looking at another pack by now
        _payload = {};
        _history.GoBackFrom(*this);
    }
}

OfferNews::Offer ShopPackGameState::About(const ShopPackPayload& payload) const {
    OfferNews::Offer offer = shop::About(*payload.item, payload.placement);
    offer.variant = payload.offerIdPostfix;
    offer.secondsLeft = static_cast<int>(GetTime(*payload.item, _game));
    return offer;
}

// The store may still be thinking about this pack when the player wants another one.
void ShopPackGameState::OnExit() {
    _purchase.reset();
    _closeButton.Stop();
    _view->HideLastCall();
}

void ShopPackGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void ShopPackGameState::OnCloseWindow() { _view->Hide(); }
void ShopPackGameState::Update() { _pack.UpdateTimers(); }

}  // namespace shop

template<>
Type Describe<shop::ShopPackGameState>() {
    using namespace shop;
    return Class<ShopPackGameState>("Shop.ShopPackGameState")
        .Needs<ShopPackMediator, shell::ViewContainer<ShopPackView>, economy::IPurchaseTracker,
               economy::LevelsService, world::GameWorld, states::IGameStateHistoryController, OfferNews,
               Clock, Touch, Stage>();
}
