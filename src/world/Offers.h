#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Geometry.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace definitions {
struct ShopItemModel;
}

namespace world {

enum class OfferSide { Right, Left };

struct Offer {  // a button at the side of the main screen
    OfferSide offerSide;
    std::string viewName;
    std::string prefabName;
};
struct OfferViewChanging {};
struct OfferViewPriority {
    int value;
};
struct PackOffer {
    std::shared_ptr<const definitions::ShopItemModel> model;
};
struct PackOfferId {
    int value;
};
struct PersistentViewedOffers {
    std::vector<std::string> value;
};
struct LevelOfferViewed {};

// Their entity carries the time that is left as a GlobalTimer, and LastCall once it is over.
struct StarterPackQueued {};
struct StarterPackAvailable {};
struct LevelOfferAvailable {};
struct SoldTownOffers {  // the towns whose offer was paid for, maybe while the player was elsewhere
    std::vector<int> value;
};
struct LastCall {};
struct ForceShowToFaceOffer {};  // holds something that the player lacked, so it is shown before others
struct SeenPacks {               // sold for real money, and when the player last saw each
    std::map<std::string, DateTime> value;
};

// Coins or pies that fly to their counter.
struct CurrencyRewardFX {
    int shortCount;
    Vec2 worldPos;
};
struct PieRewardFX {
    int shortCount;
    Vec2 worldPos;
};

struct DailyBonusProgress {
    int id;             // of the next day
    DateTime dateTime;  // ready from the beginning of that day
};

struct HeliBonus {};

// Gifts that were taken for a video. A GlobalTimer on the entity runs until the next one can be taken.
struct FreeChestByAds {};
struct FreeHardCurrencyByAds {};
struct FreePieCurrencyByAds {};
struct FreeSoftCurrencyByAds {};
struct FreeTimeRewindByAds {};

}  // namespace world
