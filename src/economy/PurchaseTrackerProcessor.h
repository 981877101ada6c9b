#pragma once

#include "economy/IPurchaseTracker.h"

namespace world {
class EcsWorlds;
}

namespace economy {

class FinanceProcessor;
class LevelsService;

class PurchaseTrackerProcessor final : public IPurchaseTracker {
public:
    PurchaseTrackerProcessor(Lifetime& scopeLife, FinanceProcessor& finance, const LevelsService& levels,
                             const world::EcsWorlds& worlds)
        : life(scopeLife), _finance(finance), _levels(levels), _worlds(worlds) {}

    using IPurchaseTracker::Process;
    Promise<> Process(Purchase purchase) override;

    Lifetime& life;

private:
    std::string LevelTypeName() const;

    FinanceProcessor& _finance;
    const LevelsService& _levels;
    const world::EcsWorlds& _worlds;
};

}  // namespace economy
