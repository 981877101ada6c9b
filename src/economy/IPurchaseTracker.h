#pragma once

#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "engine/core/Promise.h"

#include <string>

namespace economy {

// Pays for what the player buys in the game and tells statistics of it, under the given name and with the
// level in which it was bought. Fails as the payment does; then nothing is granted or told.
class IPurchaseTracker {
public:
    virtual Promise<> Process(definitions::Price price, std::string analyticsParamName) = 0;
    virtual Promise<> Process(definitions::Price price, definitions::Reward reward,
                              std::string analyticsParamName) = 0;  // grants it, too

protected:
    ~IPurchaseTracker() = default;
};

}  // namespace economy
