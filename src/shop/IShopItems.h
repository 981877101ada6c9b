#pragma once

#include <string_view>

class Object;

namespace definitions {
struct ShopItemModel;
}

namespace shop {

class IShopBaseItemView;

// Entries of the shop as cards. A card belongs to who asked for it, and goes back to the pool by its Root().
class IShopItems {
public:
    // Filled; its price may come a little later. Null, and a line in the log, when an entry can't be shown.
    // The class of a reward, such as "OfferChestReward", asks for another card than the entry's own.
    virtual IShopBaseItemView* SpawnShopItem(const definitions::ShopItemModel& item, Object& parent,
                                             std::string_view rewardClass = "") = 0;
    // Fills it anew.
    virtual void SetItem(IShopBaseItemView& view, const definitions::ShopItemModel& item) = 0;

protected:
    ~IShopItems() = default;
};

}  // namespace shop
