#include "sdk/IAnalyticsReporter.h"

#include "definitions/Rewards.h"
#include "engine/core/Log.h"
#include "engine/core/Type.h"

using namespace definitions;

const HardCurrencyPrice* sdk::IAnalyticsReporter::Purchase::Gems() const {
    const auto* gems = dynamic_cast<const HardCurrencyPrice*>(price.get());
    if (!gems && dynamic_cast<const CollectionItemReward*>(reward.get())) {
        const IPrice* other = price.get();
        LogOnce(LogLevel::Error, "Expected HardCurrency price but encountered " +
                                     (other ? ShortNameOf(typeid(*other)) : "none") +
                                     " when purchasing a collection item!");
    }
    return gems;
}
