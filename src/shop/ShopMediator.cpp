#include "shop/ShopMediator.h"

#include "definitions/RewardLooks.h"
#include "engine/core/Needs.h"
#include "engine/stage/Loop.h"
#include "shop/IShopBaseItemView.h"
#include "shop/ShopBadgeMediator.h"
#include "shop/ShopCards.h"
#include "shop/ShopSale.h"
#include "shop/ShopView.h"
#include "ui/GatherFxController.h"

#include <algorithm>

using namespace definitions;

namespace shop {

namespace {

constexpr ShopType tabs[] = {ShopType::Default, ShopType::Offers, ShopType::Packs};

constexpr int boughtPieces = 16;  // that fly into their counter

}  // namespace

ShopMediator::ShopMediator(Lifetime& scopeLife, shell::ViewContainer<ShopView> view, ShopCards& cards,
                           ShopSale& sale, ShopBadgeMediator& badges, ui::GatherFxController& fx, Loop& loop,
                           Clock& clock, Stage& stage)
    : life(scopeLife),
      _view(view),
      _cards(cards),
      _badges(badges),
      _fx(fx),
      _loop(loop),
      _moneyPrices(clock, stage, loop.touch, [this](bool enabled) { _cards.takesMoney = enabled; }) {
    sale.sold.Subscribe(life, [this](const ShopItemModel& item) { Sold(item); });
    _moneyPrices.Start(life);
}

bool ShopMediator::HasVisibleItems(ShopType tab) const { return _cards.HasVisibleItems(tab); }

void ShopMediator::Open(ShopType tab) {
    for (const ShopType one : tabs) {
        if (!_isBuilt || one == tab) {
            _cards.Refill(one);
        }
    }
    _isBuilt = true;
    const auto hasCards = [this](ShopType one) { return !_cards.In(one).empty(); };
    if (const auto filled = std::ranges::find_if(tabs, hasCards); !hasCards(tab)) {
        tab = filled == std::end(tabs) ? ShopType::Default : *filled;
    }
    _tab = tab;
    ShowTab();
}

void ShopMediator::Open(std::string_view category) {
    Open(_cards.TabOf(category));
    _loop.Layout();
    _view->Scroll(category);
    // Other prices are under the finger now, even if the shop was open.
    _loop.touch.FrontChanges(false);
    _moneyPrices.Start(life);
}

void ShopMediator::ShowTab() {
    std::vector<std::string> sections;
    for (const ShopType tab : tabs) {
        for (const ShopCards::Card& card : _cards.In(tab)) {
            card.view->Root().SetActive(tab == _tab);
            if (tab == _tab) {
                sections.push_back(card.item->categoryId);
            }
        }
    }
    _view->ShowCategories(sections);
    _view->SetTitle(_tab);
    _view->SetFilterView(_tab);
    _badges.MarkItemsViewed(_tab);
    for (const ShopType tab : tabs) {
        _view->ShowFilterButton(tab, _cards.HasItems(tab));
        _view->SetFilterButtonEnabled(tab, !_cards.In(tab).empty());
        _view->SetBadge(tab, _badges.UnseenItemsPresent(tab));
    }
}

void ShopMediator::Update() {
    if (_cards.Update(_tab)) {
        RefillOpenTab();
    }
}

void ShopMediator::RefillOpenTab() {
    _cards.Refill(_tab);
    if (_cards.In(_tab).empty()) {
        Open(_tab);
    } else {
        ShowTab();
    }
}

void ShopMediator::Sold(const ShopItemModel& item) {
    if (!_view->Owner().ActiveInHierarchy()) {
        return;
    }
    RefillOpenTab();
    if (const IShopBaseItemView* view = _cards.Find(item)) {
        _fx.PlayInWindow(LookOf(*item.reward).counter, view->Root(), boughtPieces);
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopMediator>() {
    using namespace shop;
    return Class<ShopMediator>("Shop.ShopMediator")
        .Needs<Lifetime, shell::ViewContainer<ShopView>, ShopCards, ShopSale, ShopBadgeMediator,
               ui::GatherFxController, Loop, Clock, Stage>();
}
