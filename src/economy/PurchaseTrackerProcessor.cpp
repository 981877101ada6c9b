#include "economy/PurchaseTrackerProcessor.h"

#include "economy/IFinanceProcessor.h"
#include "engine/core/Scope.h"

namespace economy {

Promise<> PurchaseTrackerProcessor::Process(definitions::Price price, std::string analyticsParamName) {
    return Process(std::move(price), nullptr, std::move(analyticsParamName));
}

Promise<> PurchaseTrackerProcessor::Process(definitions::Price price, definitions::Reward reward,
                                            std::string analyticsParamName) {
    co_await _finance.Process(price);
    if (reward) {
        co_await _finance.Process(reward);
    }
    succeedPurchase.Raise(price, reward, analyticsParamName);
}

}  // namespace economy

template<>
Type Describe<economy::PurchaseTrackerProcessor>() {
    return Class<economy::PurchaseTrackerProcessor>("Economy.PurchaseTrackerProcessor")
        .Is<economy::IPurchaseTracker>()
        .Needs<Lifetime, economy::IFinanceProcessor>();
}
