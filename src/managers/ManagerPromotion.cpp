#include "managers/ManagerPromotion.h"

#include "economy/FinanceNews.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Needs.h"
#include "offers/IManagerOffers.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"

namespace managers {

using definitions::ManagersCardPrice;
using definitions::Price;

bool ManagerPromotion::IsAffordable(Entity manager) const { return economy::CanUpgrade(_finance, manager); }

Promise<economy::Deal> ManagerPromotion::Buy(Entity manager) {
    const auto cards = economy::UpgradeCardsOf(manager);
    if (!_finance.IsEnough(cards)) {
        _missing = *cards;
        return _purchases.Buy({.prices = {cards}});
    }
    const Price price = economy::UpgradePriceOf(manager);
    return _purchases.Buy(
        {.prices = {cards, price}, .give = [this, manager, price] { RaiseLevel(manager, price); }});
}

void ManagerPromotion::RaiseLevel(Entity manager, const Price& price) {
    world::Manager raised = manager.Get<world::Manager>();
    ++raised.level;
    _news.managerUpgraded.Raise(raised.id, raised.level, "manager", price);
    _isRaising = true;
    manager.Replace<world::Manager>(raised);
    _isRaising = false;
    economy::IncreaseUpgradeCount(_game);
    _missing.reset();
}

void ManagerPromotion::OfferCards(const ManagersCardPrice& missing) {
    if (!_finance.IsEnough(std::make_shared<ManagersCardPrice>(missing))) {
        _offers.TryGenerateOneTimeOffer(missing);
    }
}

}  // namespace managers

template<>
Type Describe<managers::ManagerPromotion>() {
    return Class<managers::ManagerPromotion>("Managers.ManagerPromotion")
        .Needs<world::GameWorld, economy::IFinanceProcessor, economy::IPurchaseTracker, economy::FinanceNews,
               offers::IManagerOffers>();
}
