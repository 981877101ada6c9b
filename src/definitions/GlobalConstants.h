#pragma once

#include "definitions/Prices.h"

#include <cstdint>

namespace definitions {

// Numbers to tune that belong to no table.
struct GlobalConstants {
    void Visit(Fields& f);

    float managerUpgradePriceDiscount = 0;  // factor on promotion prices once bought; 0 or less: no discount
    int adsMultiplier = 0;                  // welcome window: a video multiplies an absence's earnings by it
    int hardMultiplier = 0;                 // the same for gems
    Price hardPrice;                        // what that costs in gems
    int standardOfflineIdleTime = 0;        // how many hours of an absence are paid, at most
    int offerOfflineIdleTime = 0;           // the same once the offer has been bought
    float precycleDuration = 0;             // how long the animals are fed before they work, in seconds
    float minPrecycleDuration = 0;          // not even boosts make it shorter than this
    bool disableZoomOnUpgrades = false;     // the camera stays when a building reaches a step
    bool globalQuestsDetailedInformation = false;  // a tap on a quest leads to its goal, else to a window
    float leftOffersRandomReorderTimer = 0;        // seconds until the left icons change places; 0: never
    bool alwaysMaxUpgrade = false;      // a tap buys as many levels as the coins allow; there is no switch
    int dailyBonusUnlockLvl = 0;        // the town from which there is a daily bonus
    int starterPackUnlockLvl = 0;       // the town from which the starter pack is offered
    bool openBuildingsByOrder = false;  // only the next farm shows its price
    int rateUsWindowOpenBuilding = 0;   // the building after which players are asked for a rating
    int tutorialFirstQuestsCount = 0;   // how many quests the tutorial begins with
    bool enableUpgradeBuildingMultiplier = false;  // a new step shows its factor over the farm
    bool hideZeroResourceValue = false;            // shows no 0 beside a building without goods
};

// The coins, gems and pies with which a new player begins.
struct PlayerModel {
    void Visit(Fields& f);

    std::int64_t soft = 0;  // coins
    std::int64_t hard = 0;  // gems
    std::int64_t pie = 0;   // pies
    std::int64_t eventPie = 0;
};

}  // namespace definitions
