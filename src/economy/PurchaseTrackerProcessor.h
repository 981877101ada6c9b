#pragma once

#include "economy/IPurchaseTracker.h"

namespace world {
class EcsWorlds;
}

namespace economy {

class FinanceProcessor;
class ISaver;
class LevelsService;

class PurchaseTrackerProcessor final : public IPurchaseTracker {
public:
    PurchaseTrackerProcessor(Lifetime& scopeLife, FinanceProcessor& finance, const LevelsService& levels,
                             const world::EcsWorlds& worlds, ISaver& saver)
        : life(scopeLife), _finance(finance), _levels(levels), _worlds(worlds), _saver(saver) {}

    using IPurchaseTracker::Process;
    Promise<> Process(Purchase purchase) override;

    Lifetime& life;

private:
    SucceedPurchase About(const Purchase& purchase) const;

    FinanceProcessor& _finance;
    const LevelsService& _levels;
    const world::EcsWorlds& _worlds;
    ISaver& _saver;
};

}  // namespace economy
