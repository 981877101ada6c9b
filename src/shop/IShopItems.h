#pragma once

#include <string_view>

class Object;

namespace definitions {
struct ShopItemModel;
}

namespace shop {

class IShopBaseItemView;

// Entries of the shop as cards. A card belongs to the caller, who gives its Root() back to the pool.
class IShopItems {
public:
    // A filled card; its price may come a little later. Null, and a line in the log, when the entry can't be
    // shown. A rewardClass, such as "OfferChestReward", asks for a different card than the entry's own.
    virtual IShopBaseItemView* SpawnShopItem(const definitions::ShopItemModel& item, Object& parent,
                                             std::string_view rewardClass = "") = 0;
    // Refills a card.
    virtual void SetItem(IShopBaseItemView& view, const definitions::ShopItemModel& item) = 0;

protected:
    ~IShopItems() = default;
};

}  // namespace shop
