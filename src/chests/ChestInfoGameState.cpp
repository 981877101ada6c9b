#include "chests/ChestInfoGameState.h"

#include "chests/ChestInfoController.h"
#include "chests/ChestInfoView.h"
#include "definitions/Prices.h"
#include "economy/IPurchaseTracker.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"

namespace chests {

namespace {

constexpr float untilNextFreeChest = 7200;

void RestartFreeChest(world::GameWorld& game) {
    game.Set<world::FreeChestByAds>(true);
    game.EntityOf<world::FreeChestByAds>().Replace<world::GlobalTimer>(untilNextFreeChest,
                                                                       untilNextFreeChest);
}

}  // namespace

void ChestInfoGameState::OnEnter(std::shared_ptr<const definitions::ChestReward> chest) {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _controller.Open(*chest);
}

void ChestInfoGameState::OnEnter(std::shared_ptr<const definitions::ShopItemModel> item) {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->buyClicked.Subscribe(Visit(), [this, item] { Buy(*item); });
    _controller.Open(*item);
}

void ChestInfoGameState::OnExit() { _controller.Close(); }

// The window is gone before the price is paid, so nothing of the payment hangs on it.
void ChestInfoGameState::Buy(const definitions::ShopItemModel& item) {
    economy::Purchase purchase{.prices = {item.price}, .reward = item.reward, .analyticsParamName = "Chest"};
    if (dynamic_cast<const definitions::RewardedVideoPrice*>(item.price.get())) {
        purchase.give = [&game = _game] { RestartFreeChest(game); };
    }
    GoBack();
    _purchases.Buy(std::move(purchase));
}

}  // namespace chests

template<>
Type Describe<chests::ChestInfoGameState>() {
    return Class<chests::ChestInfoGameState>("Chests.ChestInfoGameState")
        .Needs<chests::ChestInfoController, shell::ViewContainer<chests::ChestInfoView>,
               states::IGameStateHistoryController, economy::IPurchaseTracker, world::GameWorld>();
}
