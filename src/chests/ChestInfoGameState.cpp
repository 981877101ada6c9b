#include "chests/ChestInfoGameState.h"

#include "chests/ChestInfoController.h"
#include "chests/ChestInfoView.h"
#include "economy/IPurchaseTracker.h"
#include "shop/Entries.h"
#include "shop/ShopSale.h"
#include "world/EcsWorlds.h"

namespace chests {

void ChestInfoGameState::OnEnter(std::shared_ptr<const definitions::ChestReward> chest) {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _controller.Open(*chest);
}

void ChestInfoGameState::OnEnter(ChestOfTown later) {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _controller.Open(*later.chest, later.town);
}

void ChestInfoGameState::OnEnter(std::shared_ptr<const definitions::ShopItemModel> item) {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->buyClicked.Subscribe(Visit(), [this, item] { Buy(*item); });
    _view->buyRefused.Subscribe(Visit(), [this, item] { _sale.Refuse(*item); });
    _controller.Open(*item);
}

void ChestInfoGameState::OnExit() { _controller.Close(); }
void ChestInfoGameState::Update() { _controller.Update(); }

// The window closes before the price is paid, so the payment doesn't depend on it.
void ChestInfoGameState::Buy(const definitions::ShopItemModel& item) {
    GoBack();
    _purchases.Buy({.prices = {item.price},
                    .reward = item.reward,
                    .give = shop::RestAfterVideo(item, _game),
                    .analyticsParamName = "Chest"});
}

}  // namespace chests

template<>
Type Describe<chests::ChestInfoGameState>() {
    return Class<chests::ChestInfoGameState>("Chests.ChestInfoGameState")
        .Needs<chests::ChestInfoController, shell::ViewContainer<chests::ChestInfoView>,
               states::IGameStateHistoryController, economy::IPurchaseTracker, shop::ShopSale,
               world::GameWorld>();
}
