#pragma once

#include "engine/core/Lifetime.h"
#include "shop/IShopItems.h"

class Localisation;

namespace chests {
class RewardItemViewFactory;
}
namespace definitions {
struct IReward;
}
namespace economy {
class IFinanceProcessor;
}
namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell
namespace world {
class GameWorld;
}

namespace shop {

class ShopItemViewFactory;
class ShopPackList;

// Writes on each shop entry's card what the player gets and what it costs.
class ShopItemController final : public IShopItems {
public:
    ShopItemController(Lifetime& scopeLife, ShopItemViewFactory& factory, ShopPackList& packs,
                       economy::IFinanceProcessor& finance, shell::IAssetProvider& assets,
                       world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                       const Localisation& texts, chests::RewardItemViewFactory& cards)
        : life(scopeLife),
          _factory(factory),
          _packs(packs),
          _finance(finance),
          _assets(assets),
          _game(game),
          _definitions(definitions),
          _texts(texts),
          _cards(cards) {}

    IShopBaseItemView* SpawnShopItem(const definitions::ShopItemModel& item, Object& parent,
                                     std::string_view rewardClass) override;
    void SetItem(IShopBaseItemView& view, const definitions::ShopItemModel& item) override;

    Lifetime& life;

private:
    // What the card of one class of rewards says besides title, picture, amount and price.
    using Detail = void (ShopItemController::*)(IShopBaseItemView& view,
                                                const definitions::ShopItemModel& item);
    static Detail DetailOf(const definitions::IReward& reward);

    // Details that only some cards have.
    using Item = definitions::ShopItemModel;
    void SetIdleTime(IShopBaseItemView& view, const Item& item);
    void SetManager(IShopBaseItemView& view, const Item& item);
    void SetOffer(IShopBaseItemView& view, const Item& item);
    void SetCollection(IShopBaseItemView& view, const Item& item);
    void SetPack(IShopBaseItemView& view, const Item& item);

    void ShowPrice(IShopBaseItemView& view, const Item& item);

    ShopItemViewFactory& _factory;
    ShopPackList& _packs;
    economy::IFinanceProcessor& _finance;
    shell::IAssetProvider& _assets;
    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const Localisation& _texts;
    chests::RewardItemViewFactory& _cards;
};

}  // namespace shop
