#pragma once

#include <string_view>

namespace shop {

// Leads into the shop, to the tab with what the player lacks.
class IShopEntrance {
public:
    virtual void Open(std::string_view category) = 0;

    // Whether the category has anything for sale now. A build without a store sells no gems, for instance.
    virtual bool Sells(std::string_view category) const = 0;

protected:
    ~IShopEntrance() = default;
};

}  // namespace shop
