#pragma once

#include "definitions/IReward.h"
#include "definitions/Levels.h"
#include "definitions/Prices.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/entity/Entity.h"

#include <optional>
#include <string>
#include <vector>

namespace economy {

// How it went when the player bought something or took a gift.
enum class Deal {
    Done,
    Refused,  // the player can't pay or didn't want to, and knows it
    Failed,   // through a fault, which is in the log
};

struct Purchase {
    std::vector<definitions::Price> prices;  // one that takes time, such as a video, stands first

    definitions::Reward reward = nullptr;  // a store product needs one: the store may answer in another town
    Callback<void()> give = {};            // gives whatever else was bought, before the reward

    std::string analyticsParamName = {};            // its name in statistics; without one it isn't reported
    definitions::Price analyticsPrice = nullptr;    // reported instead of the first price
    definitions::Reward analyticsReward = nullptr;  // reported instead of the reward
    std::optional<definitions::LevelType> analyticsLevel = {};  // for a town other than this one
};

struct Gift {
    definitions::Reward reward;
    Callback<void()> mark = {};      // notes that it has been taken
    Callback<void()> takeBack = {};  // undoes that when nothing could be given

    Entity context = {};  // on whose behalf a chest is given, such as a collection
    definitions::RewardViewOptions options = definitions::RewardViewOptions::Default;
};

struct SucceedPurchase {
    definitions::Price price;
    definitions::Reward reward;
    std::string analyticsParamName;
    definitions::LevelType levelType;
    std::string levelTypeName;
};

// The two calls through which players get something, for a price or for free:
//
//     button.clicked.Subscribe(life, OneAtATime([this] {
//         return _purchases.Buy({.prices = {price}, .give = [this] { Hire(); }});
//     }));
//
// Neither fails. They are done when the player has seen all notices and chests. Their callbacks belong to the
// town, not to a window, which may have been closed by then. Once the town has been left, they aren't called.
class IPurchaseTracker {
public:
    // Takes all the prices or none, and saves the payment together with what was bought.
    virtual Promise<Deal> Buy(Purchase purchase) = 0;

    // Saves the mark together with the reward.
    virtual Promise<Deal> Grant(Gift gift) = 0;

    Signal<SucceedPurchase> succeedPurchase;

protected:
    ~IPurchaseTracker() = default;
};

}  // namespace economy
