#include "shop/ShopSale.h"

#include "chests/ChestInfoGameState.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/IsAny.h"
#include "engine/core/OneAtATime.h"
#include "shop/Entries.h"
#include "shop/IShopEntrance.h"
#include "shop/OfferNews.h"
#include "shop/PopupOfferGameState.h"
#include "shop/ShopChestItemView.h"
#include "shop/ShopPackGameState.h"
#include "states/GameStateMachine.h"
#include "ui/IScreens.h"
#include "world/EcsWorlds.h"

using namespace definitions;

namespace shop {

namespace {

constexpr int freeChestId = 101;  // its entry in the shop

}  // namespace

void ShopSale::Wire(IShopBaseItemView& view, const ShopItemModel& item) {
    view.onClickBuy = WayToWindow(item);
    if (!view.onClickBuy) {
        view.onClickBuy = OneAtATime([this, &item] { return Buy(item); });
    }
    if (auto* card = dynamic_cast<ShopBaseItemView*>(&view)) {
        card->onRefused = [this, &item] { Refuse(item); };
    }
    if (auto* chest = dynamic_cast<ShopChestItemView*>(&view)) {
        chest->SetInfoButtonEnabled(true);
        chest->onClickInfo = [this, &item] { _machine->Enter<chests::ChestInfoGameState>(Shared(item)); };
    }
}

template<class Window>
void ShopSale::Open(const ShopItemModel& item) {
    _news.clicked.Raise(About(item, OfferPlacement::Shop));
    _machine->Enter<Window>({.item = Shared(item), .placement = OfferPlacement::Shop});
}

// Empty for what is sold at once.
Callback<void()> ShopSale::WayToWindow(const ShopItemModel& item) {
    if (IsAny<LastingReward>(*item.reward)) {
        return [this, &item] { Open<PopupOfferGameState>(item); };
    }
    // A pack with a view tag needs no window: its card already lists what is in it.
    const auto* pack = dynamic_cast<const PackReward*>(item.reward.get());
    if (pack && pack->viewTag.empty()) {
        return [this, &item] { Open<ShopPackGameState>(item); };
    }
    return {};
}

// A player who lacks gems is led to those for sale, or told where else they come from.
void ShopSale::Refuse(const ShopItemModel& item) {
    if (!dynamic_cast<const HardCurrencyPrice*>(item.price.get()) || _finance.IsEnough(item.price)) {
        return;
    }
    if (_entrance.Sells(ui::ShopCategory::hard)) {
        _entrance.Open(ui::ShopCategory::hard);
    } else {
        _purchases.Buy({.prices = {item.price}});
    }
}

Promise<> ShopSale::Buy(const ShopItemModel& item) {
    if (item.id == freeChestId) {
        _news.freeChestRewardClicked.Raise("free_chest");
    }
    const bool rests = !LookOf(*item.reward).hasPlainCard;  // currency for a video can be had again at once
    const economy::Deal deal =
        co_await _purchases.Buy({.prices = {item.price},
                                 .reward = item.reward,
                                 .give = rests ? RestAfterVideo(item, _game) : Callback<void()>(),
                                 .analyticsParamName = "Shop"});
    if (deal == economy::Deal::Done) {
        sold.Raise(item);
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopSale>() {
    using namespace shop;
    return Class<ShopSale>("Shop.ShopSale")
        .Needs<Lifetime, world::GameWorld, economy::IFinanceProcessor, economy::IPurchaseTracker, OfferNews,
               IShopEntrance, Later<states::GameStateMachine>>();
}
