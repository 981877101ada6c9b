#pragma once

#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

namespace economy {

// What finance wants of the screens of a level.
class IFinanceScreens {
public:
    // Tells the player that he can't pay. Done when he has seen it.
    virtual Promise<> NotifyInsufficient(definitions::Price price) = 0;

    // Keeps the player from everything else while the store thinks.
    virtual void ShowPurchaseRunning(bool isRunning) = 0;

    // Notices of what was granted are shown one after another; the second is done after the last.
    virtual void QueueNotice(const definitions::Reward& reward) = 0;
    virtual Promise<> ShowNotices() = 0;

    // A chest draws its contents, grants each through the finance processor, and is done when the player has
    // left it. One that comes out of another chest is granted without a screen of its own.
    using Chest = std::shared_ptr<const definitions::ChestReward>;
    virtual bool CanOpenChests() const = 0;
    virtual bool IsChestOpen() const = 0;
    virtual Promise<> OpenChest(Chest chest, Entity context, definitions::RewardViewOptions options) = 0;
    virtual Promise<> GrantChest(Chest chest) = 0;

protected:
    ~IFinanceScreens() = default;
};

}  // namespace economy
