#pragma once

#include "engine/core/Signal.h"
#include "shop/OfferPayloads.h"

#include <string>

namespace shop {

// What statistics hear of the shop and its offers.
struct OfferNews {
    enum class Window { Pack, Popup, Strip };  // a strip is a part of another window
    struct Offer {
        std::string offerId;    // the entry's
        std::string productId;  // in the store; empty for what it doesn't sell
        OfferPlacement placement{};
        std::string reward;
        int secondsLeft = 0;       // also 0 for an offer without an end
        std::string variant = {};  // tells several offers of one entry apart
        Window window{};
    };
    Signal<Offer> clicked;  // in the list
    Signal<Offer> shown;
    Signal<Offer> purchased;

    Signal<std::string> freeChestRewardClicked;  // "free_chest", also when nothing comes of it
};

OfferNews::Offer About(const definitions::ShopItemModel& item, OfferPlacement placement);

}  // namespace shop
