#pragma once

#include "definitions/IReward.h"
#include "engine/stage/Ref.h"

#include <memory>
#include <vector>

namespace definitions {
struct ShopItemModel;
}

namespace foundation {
class ObjectPool;
}

namespace shop {

class IShopBaseItemView;
class IShopItems;
class OfferLayoutPreset;

// Shows the contents of a pack or a present as cards that can't be bought one by one.
class PackCards {
public:
    PackCards(IShopItems& items, foundation::ObjectPool& pool) : _items(items), _pool(pool) {}

    // Replaces the former cards. They are in the order of the rewards; null for one without a card.
    const std::vector<Ref<IShopBaseItemView>>& Spawn(const definitions::RewardList& rewards,
                                                     const OfferLayoutPreset& places);
    void Recycle();

private:
    IShopItems& _items;
    foundation::ObjectPool& _pool;
    std::vector<std::shared_ptr<const definitions::ShopItemModel>> _models;
    std::vector<Ref<IShopBaseItemView>> _views;
};

}  // namespace shop
