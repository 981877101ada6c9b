#include "shop/ShopCurrencyItemView.h"

template<>
Type Describe<shop::ShopCurrencyItemView>() {
    return Class<shop::ShopCurrencyItemView>("Shop.ShopCurrencyItemView");
}
