#pragma once

#include "definitions/IReward.h"

#include <string>

namespace economy {

// What finance wants of the shop.
class IInappGoods {
public:
    // What a product of the store brings in this town. Null when it isn't sold here.
    virtual definitions::Reward SoldFor(const std::string& productId) const = 0;

    // Is told when a product is given to the player, inside the save that holds it: what is sold only once
    // leaves the offers.
    virtual void Sold(const std::string& productId) = 0;

protected:
    ~IInappGoods() = default;
};

}  // namespace economy
