#pragma once

namespace shop {

// For the red dot on the button of the shop.
class IShopNews {
public:
    virtual bool AnyUnseenShopItemsPresent() const = 0;

protected:
    ~IShopNews() = default;
};

}  // namespace shop
