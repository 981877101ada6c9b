#include "economy/PurchaseTrackerProcessor.h"

#include "economy/FinanceProcessor.h"
#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "economy/ISaver.h"
#include "economy/InsufficientlyException.h"
#include "economy/LevelsService.h"
#include "engine/core/EnumName.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

namespace economy {

using definitions::LevelType;
using definitions::Reward;
using definitions::RewardViewOptions;

namespace {

// Reports the exception that is being handled, and tells a fault from a refusal.
Deal ReportedFailure() {
    ReportFailure(FailureKind::Flow, std::current_exception(), "a purchase");
    try {
        throw;
    } catch (const Cancelled&) {
    } catch (const InsufficientlyException&) {
    } catch (const PurchaseFailureException&) {
    } catch (const AdsFailedException&) {
    } catch (...) {
        return Deal::Failed;
    }
    return Deal::Refused;
}

}  // namespace

Promise<Deal> PurchaseTrackerProcessor::Buy(Purchase purchase) {
    try {
        co_await PayAndGive(std::move(purchase));
    } catch (...) {
        co_return ReportedFailure();
    }
    co_return Deal::Done;
}

Promise<Deal> PurchaseTrackerProcessor::Grant(Gift gift) {
    try {
        co_await MarkAndGive(std::move(gift));
    } catch (...) {
        co_return ReportedFailure();
    }
    co_return Deal::Done;
}

Promise<> PurchaseTrackerProcessor::PayAndGive(Purchase purchase) {
    const Lifetime town(_finance.Town());
    auto oneSave = _saver.HoldSaves();                             // for the prices and what they buy
    const Reward promised = _finance.AsGivenNow(purchase.reward);  // a boost may end during the video
    const Promise<> payment = _finance.PayFor(purchase.prices, purchase.reward);
    if (payment.Pending()) {
        oneSave.reset();  // a store or a video takes its time
    }
    co_await payment;
    oneSave = _saver.HoldSaves();
    if (!town.Ended()) {  // in another town the income differs
        purchase.reward = promised;
    }
    const SucceedPurchase bought = About(purchase);
    Promise<> given;
    try {
        if (purchase.give && !town.Ended()) {
            purchase.give();
        }
        given = Give(purchase.reward, {}, RewardViewOptions::Default);
    } catch (...) {
        _finance.PutBack(purchase.prices);
        throw;
    }
    _saver.Save(true);
    oneSave.reset();
    if (!bought.analyticsParamName.empty()) {
        succeedPurchase.Raise(bought);
    }
    if (purchase.reward) {
        co_await Any(Show(given));
    }
}

Promise<> PurchaseTrackerProcessor::MarkAndGive(Gift gift) {
    auto oneSave = _saver.HoldSaves();
    if (gift.mark) {
        gift.mark();  // first, or the player could take it again during the grant
    }
    Promise<> given;
    try {
        given = Give(gift.reward, gift.context, gift.options);
    } catch (...) {
        if (gift.takeBack) {
            gift.takeBack();
        }
        throw;
    }
    _saver.Save(true);
    oneSave.reset();
    co_await Any(Show(given));
}

Promise<> PurchaseTrackerProcessor::Give(Reward reward, Entity context, RewardViewOptions options) {
    return reward ? _finance.Give(std::move(reward), context, options) : Promise<>();
}

Promise<> PurchaseTrackerProcessor::Show(Promise<> given) {
    co_await given;
    co_await _finance.ShowNotices();
}

SucceedPurchase PurchaseTrackerProcessor::About(const Purchase& purchase) const {
    const LevelType type = purchase.analyticsLevel.value_or(_levels.LevelType());
    const auto* event = _worlds.Game()->Try<world::CurrentThematicEvent>();
    const bool hasPrice = !purchase.prices.empty();
    return {
        .price = purchase.analyticsPrice || !hasPrice ? purchase.analyticsPrice : purchase.prices.front(),
        .reward = purchase.analyticsReward ? purchase.analyticsReward : purchase.reward,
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
