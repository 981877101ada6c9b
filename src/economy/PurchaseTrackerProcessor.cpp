#include "economy/PurchaseTrackerProcessor.h"

#include "economy/FinanceProcessor.h"
#include "economy/LevelsService.h"
#include "engine/core/EnumName.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

namespace economy {

using definitions::LevelType;
using definitions::Reward;

Promise<> PurchaseTrackerProcessor::Process(Purchase purchase) {
    const Reward granted = purchase.isGrantedByBuyer ? nullptr : purchase.reward;
    co_await _finance.PayFor(purchase.price, granted);
    if (purchase.priceProcessed) {
        purchase.priceProcessed->Raise();
    }
    if (granted) {
        co_await _finance.Process(granted);
    }
    succeedPurchase.Raise({purchase.analyticsPrice ? purchase.analyticsPrice : purchase.price,
                           purchase.reward, purchase.analyticsParamName, _levels.LevelType(),
                           LevelTypeName()});
}

// Each event has a name of its own.
std::string PurchaseTrackerProcessor::LevelTypeName() const {
    const auto* event = _worlds.Game()->Try<world::CurrentThematicEvent>();
    return event && _levels.LevelType() == LevelType::ThematicEvent
               ? event->modelId
               : std::string(::NameOf(_levels.LevelType()));
}

}  // namespace economy

template<>
Type Describe<economy::PurchaseTrackerProcessor>() {
    return Class<economy::PurchaseTrackerProcessor>("Economy.PurchaseTrackerProcessor")
        .Is<economy::IPurchaseTracker>()
        .Needs<Lifetime, economy::FinanceProcessor, economy::LevelsService, world::EcsWorlds>();
}
