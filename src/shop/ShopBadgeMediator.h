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

// Knows where in the shop there is something new: an entry that can be taken now, and that the player hasn't
// seen.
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
