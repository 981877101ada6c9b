#pragma once

#include "definitions/Shop.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

#include <array>
#include <string_view>
#include <vector>

class Localisation;
class Loop;

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy

namespace foundation {
class ObjectPool;
}

namespace states {
class GameStateMachine;
}

namespace ui {
class GatherFxController;
}

namespace world {
class GameWorld;
}

namespace shop {

class IShopBaseItemView;
class IShopCatalogue;
class IShopItems;
class ShopBadgeMediator;
class ShopView;
struct OfferNews;

// Fills the shop with what is for sale in this town, and sells it. The cards stay between two visits. A tab
// is filled anew only when it is opened, and when something was bought, vanished or became free again.
class ShopMediator {
public:
    ShopMediator(Lifetime& scopeLife, shell::ViewContainer<ShopView> view, IShopCatalogue& catalogue,
                 IShopItems& items, ShopBadgeMediator& badges, world::GameWorld& game,
                 economy::IFinanceProcessor& finance, economy::IPurchaseTracker& purchases,
                 foundation::ObjectPool& pool, OfferNews& news, ui::GatherFxController& fx, Loop& loop,
                 const Localisation& texts, Later<states::GameStateMachine> machine);

    // Another tab if there is nothing in this one.
    void Open(definitions::ShopType tab);
    void Open(std::string_view category);  // and scrolls there
    definitions::ShopType Tab() const { return _tab; }

    bool HasVisibleItems(definitions::ShopType tab) const;

    void Update();  // once a frame while the shop is open

    Lifetime& life;

private:
    struct State {
        bool isEnough = false;
        bool isWaiting = false;  // for a video
        int seconds = 0;         // until it can be taken again, or is gone
        bool operator==(const State&) const = default;
    };
    struct Card {
        const definitions::ShopItemModel* item;
        Ref<IShopBaseItemView> view;
        State shown;
    };
    using Cards = std::vector<Card>;

    Cards& CardsOf(definitions::ShopType tab) { return _cards[static_cast<std::size_t>(tab)]; }
    std::vector<const definitions::ShopItemModel*> VisibleItems(definitions::ShopType tab) const;
    IShopBaseItemView* Find(const definitions::ShopItemModel& item);

    void Refill(definitions::ShopType tab);
    void RefillOpenTab();
    void Spawn(const definitions::ShopItemModel& item);
    void Wire(IShopBaseItemView& view, const definitions::ShopItemModel& item);
    void Finish(Card& card);
    void OfferGems(const definitions::ShopItemModel& item);
    void ShowTab();

    State StateOf(const definitions::ShopItemModel& item) const;
    void Show(const State& state, Card& card) const;

    Promise<> Buy(const definitions::ShopItemModel& item);
    void FlyToCounter(const definitions::ShopItemModel& item);

    shell::ViewContainer<ShopView> _view;
    IShopCatalogue& _catalogue;
    IShopItems& _items;
    ShopBadgeMediator& _badges;
    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    foundation::ObjectPool& _pool;
    OfferNews& _news;
    ui::GatherFxController& _fx;
    Loop& _loop;
    const Localisation& _texts;
    Later<states::GameStateMachine> _machine;

    std::array<Cards, 3> _cards;  // by the numbers of their tabs
    bool _isBuilt = false;
    definitions::ShopType _tab{};
};

}  // namespace shop
