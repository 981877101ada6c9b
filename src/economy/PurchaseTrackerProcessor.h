#pragma once

#include "economy/IPurchaseTracker.h"

namespace world {
class EcsWorlds;
}

namespace economy {

class FinanceProcessor;
class ISaver;
class LevelsService;

// Takes the price and gives what was bought in one save: if the game ends in between, the player has lost
// nothing. If it can't be given, the price is paid back.
class PurchaseTrackerProcessor final : public IPurchaseTracker {
public:
    PurchaseTrackerProcessor(Lifetime& scopeLife, FinanceProcessor& finance, const LevelsService& levels,
                             const world::EcsWorlds& worlds, ISaver& saver)
        : life(scopeLife), _finance(finance), _levels(levels), _worlds(worlds), _saver(saver) {}

    Promise<Deal> Buy(Purchase purchase) override;
    Promise<Deal> Grant(Gift gift) override;

    Lifetime& life;

private:
    Promise<> PayAndGive(Purchase purchase);
    Promise<> MarkAndGive(Gift gift);
    Promise<> Give(definitions::Reward reward, Entity context, definitions::RewardViewOptions options);
    Promise<> Show(Promise<> given);
    SucceedPurchase About(const Purchase& purchase) const;

    FinanceProcessor& _finance;
    const LevelsService& _levels;
    const world::EcsWorlds& _worlds;
    ISaver& _saver;
};

}  // namespace economy
