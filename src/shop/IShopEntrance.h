#pragma once

#include <string_view>

namespace shop {

// Leads into the shop, to the tab with what the player lacks.
class IShopEntrance {
public:
    virtual void Open(std::string_view category) = 0;

    // Whether there is anything in it now. A build without a store has no gems to sell, for instance.
    virtual bool Sells(std::string_view category) const = 0;

protected:
    ~IShopEntrance() = default;
};

}  // namespace shop
