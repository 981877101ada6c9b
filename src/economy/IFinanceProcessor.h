#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Callback.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

#include <string>

namespace economy {

// Tells whether a price can be paid, labels prices and rewards, and grants rewards. The purchase tracker
// takes exactly what the label says.
class IFinanceProcessor {
public:
    virtual ~IFinanceProcessor() = default;

    // A payment or a video is under way: the game neither pauses nor leaves the town.
    virtual bool IsPurchaseProcessing() const = 0;

    // Between these two calls there is a level whose money can be spent.
    virtual void AfterLevelLoaded() = 0;
    virtual void BeforeLevelUnloaded() = 0;

    virtual bool IsEnough(const definitions::Price& price) = 0;

    // Tells when the answer of IsEnough changes, inside the call that changed the money. Ends with the
    // lifetime, with the level, or when this very price has been paid.
    virtual void SubscribeEnoughChanged(Lifetime& life, const definitions::Price& price,
                                        Callback<void(bool)> listener) = 0;

    // Done when the player has seen all notices and chests. The context is the entity on whose behalf a chest
    // is given, such as a collection.
    virtual Promise<> Process(definitions::Reward reward, Entity context,
                              definitions::RewardViewOptions options) = 0;
    Promise<> Process(definitions::Reward reward,
                      definitions::RewardViewOptions options = definitions::RewardViewOptions::Default) {
        return Process(std::move(reward), Entity(), options);
    }

    virtual Promise<std::string> GetLabel(definitions::Price price) = 0;
    virtual Promise<std::string> GetLabel(definitions::Reward reward) = 0;
};

}  // namespace economy
