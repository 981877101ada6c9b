#include "economy/PurchaseTrackerProcessor.h"

#include "economy/FinanceProcessor.h"
#include "economy/ISaver.h"
#include "economy/LevelsService.h"
#include "engine/core/EnumName.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

namespace economy {

using definitions::LevelType;
using definitions::Reward;

Promise<> PurchaseTrackerProcessor::Process(Purchase purchase) {
    const Reward granted = purchase.isGrantedByBuyer ? nullptr : purchase.reward;
    auto oneSave = _saver.HoldSaves();  // for the price and what it buys
    const Promise<> payment = _finance.PayFor(purchase.price, granted);
    if (payment.Pending()) {
        oneSave.reset();  // a store or a video takes its time
    }
    co_await payment;
    const SucceedPurchase bought = About(purchase);  // the player may leave the town at the notice
    if (purchase.priceProcessed) {
        purchase.priceProcessed->Raise();
    }
    if (granted) {
        const Promise<> seen = _finance.Process(granted);
        _saver.Save(true);
        oneSave.reset();
        co_await seen;
    }
    succeedPurchase.Raise(bought);
}

SucceedPurchase PurchaseTrackerProcessor::About(const Purchase& purchase) const {
    const LevelType type = _levels.LevelType();
    const auto* event = _worlds.Game()->Try<world::CurrentThematicEvent>();
    return {
        .price = purchase.analyticsPrice ? purchase.analyticsPrice : purchase.price,
        .reward = purchase.reward,
        .analyticsParamName = purchase.analyticsParamName,
        .levelType = type,
        .levelTypeName =
            event && type == LevelType::ThematicEvent ? event->modelId : std::string(NameOf(type)),
    };
}

}  // namespace economy

template<>
Type Describe<economy::PurchaseTrackerProcessor>() {
    return Class<economy::PurchaseTrackerProcessor>("Economy.PurchaseTrackerProcessor")
        .Is<economy::IPurchaseTracker>()
        .Needs<Lifetime, economy::FinanceProcessor, economy::LevelsService, world::EcsWorlds,
               economy::ISaver>();
}
