#pragma once

#include <string>

namespace world {

// Runs while it has a Timer, or for ever with an InfinitiveBooster.
struct Booster {
    std::string viewId;
    float value;
    float duration;
    bool isMultiply;
};
struct BoosterView {  // how it is shown
    std::string viewName;
    bool isBig;
};
struct InfinitiveBooster {};
struct BoosterActive {};
struct BoosterMultiplier {  // of all running boosters
    float value;
};
struct AdBoosterViewCount {  // videos watched for the running boost
    int value;
};

struct DoubleIncomeOfferPurchased {};
struct PersistentOfferMultiplier {};  // the same, on each building

}  // namespace world
