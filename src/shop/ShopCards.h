#pragma once

#include "definitions/Shop.h"
#include "engine/stage/Ref.h"
#include "shell/ViewContainer.h"

#include <array>
#include <string_view>
#include <vector>

class Localisation;

namespace economy {
class IFinanceProcessor;
}

namespace foundation {
class ObjectPool;
}

namespace world {
class GameWorld;
}

namespace shop {

class IShopBaseItemView;
class IShopCatalogue;
class IShopItems;
class ShopSale;
class ShopView;

// The cards in the tabs of the shop, one for each thing that is for sale in this town. They are kept between
// visits. A card is rewritten when its tab is refilled, or when something on it changes.
class ShopCards {
public:
    struct State {
        bool isAvailable = false;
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

    ShopCards(shell::ViewContainer<ShopView> view, const IShopCatalogue& catalogue, IShopItems& items,
              ShopSale& sale, world::GameWorld& game, economy::IFinanceProcessor& finance,
              foundation::ObjectPool& pool, const Localisation& texts)
        : _view(view),
          _catalogue(catalogue),
          _items(items),
          _sale(sale),
          _game(game),
          _finance(finance),
          _pool(pool),
          _texts(texts) {}

    const std::vector<Card>& In(definitions::ShopType tab) const {
        return _cards[static_cast<std::size_t>(tab)];
    }
    IShopBaseItemView* Find(const definitions::ShopItemModel& item) const;  // null when it has no card
    bool HasItems(definitions::ShopType tab) const;                         // even if none is visible now
    bool HasVisibleItems(definitions::ShopType tab) const;
    definitions::ShopType TabOf(std::string_view category) const;

    // Adds entries that have become visible and removes those that have vanished. The cards of a section are
    // sorted by id; the sections are in the order of Shop.view.
    void Refill(definitions::ShopType tab);

    bool Update(definitions::ShopType tab);  // true when the tab has to be filled again

    bool takesMoney = true;  // whether prices in real money can be tapped

private:
    std::vector<const definitions::ShopItemModel*> VisibleItems(definitions::ShopType tab) const;
    void Spawn(const definitions::ShopItemModel& item);
    void Finish(Card& card);
    State StateOf(const definitions::ShopItemModel& item) const;
    void Show(const State& state, Card& card) const;

    shell::ViewContainer<ShopView> _view;
    const IShopCatalogue& _catalogue;
    IShopItems& _items;
    ShopSale& _sale;
    world::GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    foundation::ObjectPool& _pool;
    const Localisation& _texts;

    std::array<std::vector<Card>, 3> _cards;  // indexed by tab
};

}  // namespace shop
