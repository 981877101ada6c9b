#pragma once

#include "definitions/IReward.h"

#include <string>

namespace economy {

// What finance needs from the shop.
class IInappGoods {
public:
    // What a product of the store brings in this town. Null when it isn't sold here.
    virtual definitions::Reward SoldFor(const std::string& productId) const = 0;

    // Called within the save that gives the player a product. If it is sold only once, its offer ends.
    virtual void Sold(const std::string& productId) = 0;

protected:
    ~IInappGoods() = default;
};

}  // namespace economy
