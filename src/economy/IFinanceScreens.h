#pragma once

#include "definitions/IReward.h"
#include "definitions/Prices.h"
#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"

namespace definitions {
struct ChestReward;
}
namespace economy {

// What finance wants of the screens of a level.
class IFinanceScreens {
public:
    // Tells the player that he can't pay. Done when he has seen it.
    virtual Promise<> NotifyInsufficient(definitions::Price price) = 0;

    // Keeps the player from everything else while the store thinks.
    virtual void ShowPurchaseRunning(bool isRunning) = 0;

    // Done when the player has come to the farm, with nothing over it.
    virtual Promise<> FarmShown() const = 0;

    // Notices of what was granted are shown one after another; the second is done after the last.
    virtual void QueueNotice(const definitions::Reward& reward) = 0;
    virtual Promise<> ShowNotices() = 0;

    // A chest draws its contents. The player has them, and they are saved, when this returns; it throws when
    // there was nothing to give. Done when he has left the chest, which opens as soon as those before it have
    // been left.
    using Chest = std::shared_ptr<const definitions::ChestReward>;
    virtual bool CanOpenChests() const = 0;
    virtual Promise<> OpenChest(Chest chest, Entity context, definitions::RewardViewOptions options) = 0;

protected:
    ~IFinanceScreens() = default;
};

}  // namespace economy
