#include "shop/OfferNews.h"

#include "definitions/Shop.h"
#include "engine/core/Type.h"

shop::OfferNews::Offer shop::About(const definitions::ShopItemModel& item, OfferPlacement placement) {
    return {.offerId = std::to_string(item.id),
            .productId = item.ProductId(),
            .placement = placement,
            .reward = item.reward ? item.reward->ToString() : ""};
}

template<>
Type Describe<shop::OfferNews>() {
    return Class<shop::OfferNews>("Shop.OfferNews");
}
