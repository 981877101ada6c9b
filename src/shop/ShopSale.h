#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

namespace definitions {
struct ShopItemModel;
}

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace shop {

class IShopBaseItemView;
class IShopEntrance;
struct OfferNews;

// What happens when a card of the shop is tapped: most things are sold at once, others in windows of their
// own.
class ShopSale {
public:
    ShopSale(Lifetime& scopeLife, world::GameWorld& game, economy::IFinanceProcessor& finance,
             economy::IPurchaseTracker& purchases, OfferNews& news, IShopEntrance& entrance,
             Later<states::GameStateMachine> machine)
        : life(scopeLife),
          _game(game),
          _finance(finance),
          _purchases(purchases),
          _news(news),
          _entrance(entrance),
          _machine(machine) {}

    void Wire(IShopBaseItemView& view, const definitions::ShopItemModel& item);
    void Refuse(const definitions::ShopItemModel& item);  // a tap on what can't be bought now

    Signal<const definitions::ShopItemModel&> sold;  // only what is sold at once

    Lifetime& life;

private:
    template<class Window>
    void Open(const definitions::ShopItemModel& item);
    Callback<void()> WayToWindow(const definitions::ShopItemModel& item);
    Promise<> Buy(const definitions::ShopItemModel& item);

    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    OfferNews& _news;
    IShopEntrance& _entrance;
    Later<states::GameStateMachine> _machine;
};

}  // namespace shop
