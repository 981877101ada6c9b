#pragma once

#include "definitions/Levels.h"
#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <memory>
#include <string>

namespace economy {

struct Purchase {
    definitions::Price price;
    definitions::Reward reward;
    std::string analyticsParamName;  // what statistics call it

    definitions::Price analyticsPrice = nullptr;         // told to statistics instead of the price
    bool isGrantedByBuyer = false;                       // the reward is only told to them
    std::shared_ptr<Signal<>> priceProcessed = nullptr;  // raised before the reward is granted
};

struct SucceedPurchase {
    definitions::Price price;
    definitions::Reward reward;
    std::string analyticsParamName;
    definitions::LevelType levelType;
    std::string levelTypeName;
};

// Pays for what the player buys in the game, grants it with its notice, and tells statistics of it. Fails as
// the payment does; then nothing is granted or told.
class IPurchaseTracker {
public:
    virtual Promise<> Process(Purchase purchase) = 0;

    Promise<> Process(definitions::Price price, std::string analyticsParamName) {
        return Process({std::move(price), nullptr, std::move(analyticsParamName)});
    }
    Promise<> Process(definitions::Price price, definitions::Reward reward, std::string analyticsParamName) {
        return Process({std::move(price), std::move(reward), std::move(analyticsParamName)});
    }

    // Calls between the two, unless the buyer is gone by then: a store may take its time.
    Promise<> Process(definitions::Price price, definitions::Reward reward, std::string analyticsParamName,
                      Lifetime& buyer, Callback<void()> onPriceProcessed) {
        Purchase purchase{std::move(price), std::move(reward), std::move(analyticsParamName)};
        purchase.priceProcessed = std::make_shared<Signal<>>();
        purchase.priceProcessed->Subscribe(buyer, std::move(onPriceProcessed));
        return Process(std::move(purchase));
    }

    Signal<SucceedPurchase> succeedPurchase;

protected:
    ~IPurchaseTracker() = default;
};

}  // namespace economy
