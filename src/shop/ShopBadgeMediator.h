#pragma once

#include "shop/IShopNews.h"

namespace definitions {
enum class ShopType;
}
namespace world {
class GameWorld;
}

namespace shop {

class IShopCatalogue;

// Decides where in the shop a red dot stands: where an entry can be taken now that the player hasn't seen.
// What counts as seen stands in Entries.cpp.
class ShopBadgeMediator final : public IShopNews {
public:
    ShopBadgeMediator(const IShopCatalogue& catalogue, world::GameWorld& game)
        : _catalogue(catalogue), _game(game) {}

    bool AnyUnseenShopItemsPresent() const override;
    bool UnseenItemsPresent(definitions::ShopType tab) const;
    void MarkItemsViewed(definitions::ShopType tab);

private:
    const IShopCatalogue& _catalogue;
    world::GameWorld& _game;
};

}  // namespace shop
