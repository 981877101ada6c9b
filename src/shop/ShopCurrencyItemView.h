#pragma once

#include "shop/ShopBaseItemView.h"

namespace shop {

// Gems, pies or coins for sale.
class ShopCurrencyItemView final : public ShopBaseItemView {};

}  // namespace shop
