#pragma once

#include "engine/core/Signal.h"
#include "shop/OfferPayloads.h"

#include <string>

namespace shop {

// What statistics hear of the shop and its offers.
struct OfferNews {
    struct Offer {
        std::string offerId;    // the entry's, and what tells several offers of it apart
        std::string productId;  // in the store; empty for everything else
        OfferPlacement placement{};
        std::string reward;
        int secondsLeft = 0;  // 0 also for one without an end
    };
    Signal<Offer> clicked;  // in the list
    Signal<Offer> shown;
    Signal<Offer> purchased;

    Signal<std::string> freeChestRewardClicked;  // "free_chest", also when nothing comes of it
};

OfferNews::Offer About(const definitions::ShopItemModel& item, OfferPlacement placement);

}  // namespace shop
