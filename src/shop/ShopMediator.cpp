#include "shop/ShopMediator.h"

#include "chests/ChestInfoGameState.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Log.h"
#include "engine/core/OneAtATime.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Loop.h"
#include "engine/stage/Stage.h"
#include "foundation/ObjectPool.h"
#include "foundation/TimeFormat.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "shop/IShopItems.h"
#include "shop/OfferNews.h"
#include "shop/PopupOfferGameState.h"
#include "shop/ShopBadgeMediator.h"
#include "shop/ShopCategoryView.h"
#include "shop/ShopChestItemView.h"
#include "shop/ShopCurrencyItemView.h"
#include "shop/ShopPackGameState.h"
#include "shop/ShopPackItemView.h"
#include "shop/ShopView.h"
#include "states/GameStateMachine.h"
#include "ui/GatherFxController.h"
#include "ui/IScreens.h"
#include "world/EcsWorlds.h"

#include <algorithm>
#include <cmath>

using namespace definitions;

namespace shop {

namespace {

constexpr int freeChestId = 101;
constexpr ShopType tabs[] = {ShopType::Default, ShopType::Offers, ShopType::Packs};

constexpr int boughtPieces = 16;  // that fly into their counter

}  // namespace

ShopMediator::ShopMediator(Lifetime& scopeLife, shell::ViewContainer<ShopView> view,
                           IShopCatalogue& catalogue, IShopItems& items, ShopBadgeMediator& badges,
                           world::GameWorld& game, economy::IFinanceProcessor& finance,
                           economy::IPurchaseTracker& purchases, foundation::ObjectPool& pool,
                           OfferNews& news, ui::GatherFxController& fx, Loop& loop, const Localisation& texts,
                           Later<states::GameStateMachine> machine)
    : life(scopeLife),
      _view(view),
      _catalogue(catalogue),
      _items(items),
      _badges(badges),
      _game(game),
      _finance(finance),
      _purchases(purchases),
      _pool(pool),
      _news(news),
      _fx(fx),
      _loop(loop),
      _texts(texts),
      _machine(machine) {}

std::vector<const ShopItemModel*> ShopMediator::VisibleItems(ShopType tab) const {
    std::vector<const ShopItemModel*> items = _catalogue.ShopItems();
    std::erase_if(items, [this, tab](const ShopItemModel* item) {
        return item->shopType != tab || !IsVisible(*item, _game);
    });
    return items;
}

bool ShopMediator::HasVisibleItems(ShopType tab) const { return !VisibleItems(tab).empty(); }

void ShopMediator::Open(ShopType tab) {
    for (const ShopType one : tabs) {
        if (!_isBuilt || one == tab) {
            Refill(one);
        }
    }
    _isBuilt = true;
    const auto hasCards = [this](ShopType one) { return !CardsOf(one).empty(); };
    if (const auto filled = std::ranges::find_if(tabs, hasCards); !hasCards(tab)) {
        tab = filled == std::end(tabs) ? ShopType::Default : *filled;
    }
    _tab = tab;
    ShowTab();
}

void ShopMediator::Open(std::string_view category) {
    const std::vector<const ShopItemModel*> items = _catalogue.ShopItems();
    const auto first = std::ranges::find(items, category, &ShopItemModel::categoryId);
    Open(first == items.end() ? ShopType::Default : (*first)->shopType);
    _loop.Layout();
    _view->Scroll(category);
}

// What has become visible meanwhile joins the others, what has vanished goes.
void ShopMediator::Refill(ShopType tab) {
    Cards& cards = CardsOf(tab);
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

void ShopMediator::Spawn(const ShopItemModel& item) {
    const ShopCategoryView* section = _view->Category(item.categoryId);
    if (!section) {
        LogError(Fill("Cannot find shop category '{0}' in GameData!", {item.categoryId}));
        return;
    }
    if (IShopBaseItemView* view = _items.SpawnShopItem(item, section->Content())) {
        Wire(*view, item);
        Finish(CardsOf(item.shopType).emplace_back(Card{&item, view, {}}));
    }
}

void ShopMediator::Wire(IShopBaseItemView& view, const ShopItemModel& item) {
    const auto enter = [this, &item]<class Screen, class Payload>() {
        _news.clicked.Raise(About(item, OfferPlacement::Shop));
        _machine->Enter<Screen>(Payload{.item = Shared(item), .placement = OfferPlacement::Shop});
    };
    if (dynamic_cast<ShopOfferPopupView*>(&view)) {
        view.onClickBuy = [enter] { enter.template operator()<PopupOfferGameState, PopupOfferPayload>(); };
    } else if (dynamic_cast<ShopPackItemView*>(&view)) {
        view.onClickBuy = [enter] { enter.template operator()<ShopPackGameState, ShopPackPayload>(); };
    } else {
        view.onClickBuy = OneAtATime([this, &item] { return Buy(item); });
    }
    if (auto* card = dynamic_cast<ShopBaseItemView*>(&view)) {
        card->onRefused = [this, &item] { OfferGems(item); };
    }
    if (auto* chest = dynamic_cast<ShopChestItemView*>(&view)) {
        chest->SetInfoButtonEnabled(true);
        chest->onClickInfo = [this, &item] { _machine->Enter<chests::ChestInfoGameState>(Shared(item)); };
    }
}

// Who has too few gems is shown where there are more.
void ShopMediator::OfferGems(const ShopItemModel& item) {
    if (dynamic_cast<const HardCurrencyPrice*>(item.price.get()) && !_finance.IsEnough(item.price)) {
        Open(ui::ShopCategory::hard);
    }
}

void ShopMediator::Finish(Card& card) {
    if (card.item->bgPreset) {
        card.view->SetPreset(*card.item->bgPreset);
    }
    if (auto* view = dynamic_cast<ShopBaseItemView*>(card.view.Get())) {
        view->SetFree(IsForVideo(*card.item));
    }
    Show(StateOf(*card.item), card);
}

void ShopMediator::ShowTab() {
    std::vector<std::string> sections;
    for (const ShopType tab : tabs) {
        for (const Card& card : CardsOf(tab)) {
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
        _view->SetFilterButtonEnabled(tab, !CardsOf(tab).empty());
        _view->SetBadge(tab, _badges.UnseenItemsPresent(tab));
    }
}

// A card is written only when something on it changes.
void ShopMediator::Update() {
    bool isOutdated = false;
    for (Card& card : CardsOf(_tab)) {
        const State state = StateOf(*card.item);
        isOutdated |= !IsVisible(*card.item, _game) || (card.shown.seconds > 0 && state.seconds == 0);
        if (state != card.shown) {
            Show(state, card);
        }
    }
    if (isOutdated) {
        RefillOpenTab();
    }
}

void ShopMediator::RefillOpenTab() {
    Refill(_tab);
    if (CardsOf(_tab).empty()) {
        Open(_tab);
    } else {
        ShowTab();
    }
}

ShopMediator::State ShopMediator::StateOf(const ShopItemModel& item) const {
    const bool isAvailable = IsAvailable(item, _game);
    const bool canPay = _finance.IsEnough(item.price);
    return {.isEnough = canPay && isAvailable,
            .isWaiting = isAvailable && !canPay && IsForVideo(item),
            .seconds = static_cast<int>(std::ceil(GetTime(item, _game)))};
}

void ShopMediator::Show(const State& state, Card& card) const {
    card.shown = state;
    if (auto* view = dynamic_cast<ShopBaseItemView*>(card.view.Get())) {
        view->SetWaiting(state.isWaiting);
    }
    card.view->SetEnough(state.isEnough);
    if (state.seconds > 0 && !dynamic_cast<const PackReward*>(card.item->reward.get())) {
        card.view->SetPrice(foundation::SecondsToTime(state.seconds, _texts));
    }
}

Promise<> ShopMediator::Buy(const ShopItemModel& item) {
    if (item.id == freeChestId) {
        _news.freeChestRewardClicked.Raise("free_chest");
    }
    // Currency for a video can be had again at once.
    const bool isCurrency = dynamic_cast<const ShopCurrencyItemView*>(Find(item));
    const economy::Deal deal =
        co_await _purchases.Buy({.prices = {item.price},
                                 .reward = item.reward,
                                 .give = isCurrency ? Callback<void()>() : _items.GetActionOnSuccessBuy(item),
                                 .analyticsParamName = "Shop"});
    if (deal == economy::Deal::Done && _view->Owner().ActiveInHierarchy()) {
        RefillOpenTab();
        FlyToCounter(item);
    }
}

IShopBaseItemView* ShopMediator::Find(const ShopItemModel& item) {
    const Cards& cards = CardsOf(item.shopType);
    const auto card = std::ranges::find(cards, &item, &Card::item);
    return card == cards.end() ? nullptr : card->view.Get();
}

void ShopMediator::FlyToCounter(const ShopItemModel& item) {
    if (const IShopBaseItemView* view = Find(item)) {
        _fx.PlayInWindow(LookOf(*item.reward).counter, view->Root(), boughtPieces);
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopMediator>() {
    using namespace shop;
    return Class<ShopMediator>("Shop.ShopMediator")
        .Needs<Lifetime, shell::ViewContainer<ShopView>, IShopCatalogue, IShopItems, ShopBadgeMediator,
               world::GameWorld, economy::IFinanceProcessor, economy::IPurchaseTracker,
               foundation::ObjectPool, OfferNews, ui::GatherFxController, Loop, Localisation,
               Later<states::GameStateMachine>>();
}
