#pragma once

#include <vector>

namespace definitions {
struct ShopItemModel;
}

namespace shop {

// What is sold in the current town, in the order of the data. The window sorts it by id.
class IShopCatalogue {
public:
    virtual std::vector<const definitions::ShopItemModel*> ShopItems() const = 0;

protected:
    ~IShopCatalogue() = default;
};

}  // namespace shop
