#include "shop/ShopCards.h"

#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "foundation/ObjectPool.h"
#include "foundation/TimeFormat.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "shop/IShopItems.h"
#include "shop/ShopBaseItemView.h"
#include "shop/ShopCategoryView.h"
#include "shop/ShopSale.h"
#include "shop/ShopView.h"
#include "world/EcsWorlds.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

using namespace definitions;

namespace shop {

std::vector<const ShopItemModel*> ShopCards::VisibleItems(ShopType tab) const {
    std::vector<const ShopItemModel*> items = _catalogue.ShopItems();
    std::erase_if(items, [this, tab](const ShopItemModel* item) {
        return item->shopType != tab || !IsVisible(*item, _game);
    });
    return items;
}

bool ShopCards::HasItems(ShopType tab) const {
    return std::ranges::count(_catalogue.ShopItems(), tab, &ShopItemModel::shopType) > 0;
}

bool ShopCards::HasVisibleItems(ShopType tab) const { return !VisibleItems(tab).empty(); }

ShopType ShopCards::TabOf(std::string_view category) const {
    const std::vector<const ShopItemModel*> items = _catalogue.ShopItems();
    const auto first = std::ranges::find(items, category, &ShopItemModel::categoryId);
    return first == items.end() ? ShopType::Default : (*first)->shopType;
}

IShopBaseItemView* ShopCards::Find(const ShopItemModel& item) const {
    const std::vector<Card>& cards = In(item.shopType);
    const auto card = std::ranges::find(cards, &item, &Card::item);
    return card == cards.end() ? nullptr : card->view.Get();
}

void ShopCards::Refill(ShopType tab) {
    std::vector<Card>& cards = _cards[static_cast<std::size_t>(tab)];
    std::vector<const ShopItemModel*> missing = VisibleItems(tab);
    std::erase_if(cards, [&](const Card& card) {
        const bool isGone = std::erase(missing, card.item) == 0;
        if (isGone) {
            _pool.Recycle(&card.view->Root());
        }
        return isGone;
    });
    for (Card& card : cards) {
        _items.SetItem(*card.view, *card.item);
        Finish(card);
    }
    for (const ShopItemModel* item : missing) {
        Spawn(*item);
    }
    std::ranges::stable_sort(cards, {}, [](const Card& card) { return card.item->id; });
    for (const Card& card : cards) {
        card.view->Root().SetLast();
    }
}

void ShopCards::Spawn(const ShopItemModel& item) {
    const ShopCategoryView* section = _view->Category(item.categoryId);
    if (!section) {
        LogError(fmt::format("Cannot find shop category '{}' in GameData!", item.categoryId));
        return;
    }
    if (IShopBaseItemView* view = _items.SpawnShopItem(item, section->Content())) {
        _sale.Wire(*view, item);
        Finish(_cards[static_cast<std::size_t>(item.shopType)].emplace_back(Card{&item, view, {}}));
    }
}

void ShopCards::Finish(Card& card) {
    if (card.item->bgPreset) {
        card.view->SetPreset(*card.item->bgPreset);
    }
    if (auto* view = dynamic_cast<ShopBaseItemView*>(card.view.Get())) {
        view->SetFree(IsForVideo(*card.item));
    }
    Show(StateOf(*card.item), card);
}

bool ShopCards::Update(ShopType tab) {
    bool isOutdated = false;
    for (Card& card : _cards[static_cast<std::size_t>(tab)]) {
        const State state = StateOf(*card.item);
        isOutdated |= !IsVisible(*card.item, _game) || (card.shown.seconds > 0 && state.seconds == 0) ||
                      (state.isAvailable && !card.shown.isAvailable);
        if (state != card.shown) {
            Show(state, card);
        }
    }
    return isOutdated;
}

// Whether a card's button is grey, and the countdown on it. The button in a chest's own window:
// chests/ChestInfoController.
ShopCards::State ShopCards::StateOf(const ShopItemModel& item) const {
    const bool isAvailable = IsAvailable(item, _game);
    const bool canPay = _finance.IsEnough(item.price) && (takesMoney || !IsAny<InappPrice>(*item.price));
    return {.isAvailable = isAvailable,
            .isEnough = canPay && isAvailable,
            .isWaiting = isAvailable && !canPay && IsForVideo(item),
            .seconds = static_cast<int>(std::ceil(GetTime(item, _game)))};
}

void ShopCards::Show(const State& state, Card& card) const {
    card.shown = state;
    if (auto* view = dynamic_cast<ShopBaseItemView*>(card.view.Get())) {
        view->SetWaiting(state.isWaiting);
    }
    card.view->SetEnough(state.isEnough);
    if (state.seconds > 0 && !dynamic_cast<const PackReward*>(card.item->reward.get())) {
        card.view->SetPrice(foundation::SecondsToTime(state.seconds, _texts));
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopCards>() {
    using namespace shop;
    return Class<ShopCards>("Shop.ShopCards")
        .Needs<shell::ViewContainer<ShopView>, IShopCatalogue, IShopItems, ShopSale, world::GameWorld,
               economy::IFinanceProcessor, foundation::ObjectPool, Localisation>();
}
