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

// Decides where in the shop a red dot stands: wherever an entry that the player hasn't seen can be taken now.
// Entries.cpp says what counts as seen.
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
