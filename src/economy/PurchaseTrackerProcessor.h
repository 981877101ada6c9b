#pragma once

#include "economy/IPurchaseTracker.h"
#include "engine/core/Signal.h"

namespace economy {

class IFinanceProcessor;

class PurchaseTrackerProcessor final : public IPurchaseTracker {
public:
    PurchaseTrackerProcessor(Lifetime& scopeLife, IFinanceProcessor& finance)
        : life(scopeLife), _finance(finance) {}

    Promise<> Process(definitions::Price price, std::string analyticsParamName) override;
    Promise<> Process(definitions::Price price, definitions::Reward reward,
                      std::string analyticsParamName) override;

    // What was paid, what was granted for it (or null), and the name.
    Signal<definitions::Price, definitions::Reward, std::string> succeedPurchase;

    Lifetime& life;

private:
    IFinanceProcessor& _finance;
};

}  // namespace economy
