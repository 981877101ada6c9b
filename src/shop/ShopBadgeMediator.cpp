#include "shop/ShopBadgeMediator.h"

#include "definitions/Shop.h"
#include "engine/core/Needs.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "world/EcsWorlds.h"

#include <algorithm>

using definitions::ShopItemModel;
using definitions::ShopType;

namespace shop {

namespace {

bool IsUnseen(const ShopItemModel& item, world::GameWorld& game) {
    return !IsViewed(item, game) && IsAvailable(item, game) && IsVisible(item, game);
}

}  // namespace

bool ShopBadgeMediator::AnyUnseenShopItemsPresent() const {
    return std::ranges::any_of(_catalogue.ShopItems(),
                               [this](const ShopItemModel* item) { return IsUnseen(*item, _game); });
}

bool ShopBadgeMediator::UnseenItemsPresent(ShopType tab) const {
    return std::ranges::any_of(_catalogue.ShopItems(), [this, tab](const ShopItemModel* item) {
        return item->shopType == tab && IsUnseen(*item, _game);
    });
}

void ShopBadgeMediator::MarkItemsViewed(ShopType tab) {
    for (const ShopItemModel* item : _catalogue.ShopItems()) {
        if (item->shopType == tab) {
            SetViewed(*item, _game);
        }
    }
}

}  // namespace shop

template<>
Type Describe<shop::ShopBadgeMediator>() {
    return Class<shop::ShopBadgeMediator>("Shop.ShopBadgeMediator")
        .Is<shop::IShopNews>()
        .Needs<shop::IShopCatalogue, world::GameWorld>();
}
