#pragma once

#include <string_view>

namespace shop {

// Leads into the shop, to the tab with what the player lacks.
class IShopEntrance {
public:
    virtual void Open(std::string_view category) = 0;

protected:
    ~IShopEntrance() = default;
};

}  // namespace shop
