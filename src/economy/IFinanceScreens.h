#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

namespace definitions {
struct ChestReward;
}
namespace economy {

// What finance needs from the screens of a level.
class IFinanceScreens {
public:
    // Tells the player that the price can't be paid. Done when the player has seen it.
    virtual Promise<> NotifyInsufficient(definitions::Price price) = 0;

    // Keeps the player from doing anything else while the store is busy.
    virtual void ShowPurchaseRunning(bool isRunning) = 0;

    // Done when the player sees the farm, with nothing in front of it.
    virtual Promise<> FarmShown() const = 0;

    // Notices of what was granted are shown one after another. ShowNotices is done after the last.
    virtual void QueueNotice(const definitions::Reward& reward) = 0;
    virtual Promise<> ShowNotices() = 0;

    // Draws the contents of the chest. When this returns, the player has them and they are saved; it throws
    // when there was nothing to give. Done when the player has left the chest, which opens as soon as those
    // before it have been left.
    using Chest = std::shared_ptr<const definitions::ChestReward>;
    virtual bool CanOpenChests() const = 0;
    virtual Promise<> OpenChest(Chest chest, Entity context, definitions::RewardViewOptions options) = 0;

protected:
    ~IFinanceScreens() = default;
};

}  // namespace economy
