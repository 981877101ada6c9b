#include "economy/ManagerUpgrades.h"

#include "economy/IFinanceProcessor.h"
#include "world/EcsWorlds.h"
#include "world/Queries.h"

#include <algorithm>

using namespace economy;
using namespace world;
using definitions::ManagerModel;
using definitions::ManagersCardPrice;
using definitions::SoftCurrencyPrice;
using State = BuildingManagerUpgradeNotifierState;

std::shared_ptr<const ManagersCardPrice> economy::UpgradeCardsOf(Entity manager) {
    const ManagerModel& model = *manager.Get<ManagerDefinition>().model;
    const int cards = model.GetCurrentLevelSpec(manager.Get<Manager>().level).requiredCards;
    return std::make_shared<ManagersCardPrice>(cards, model.id);
}

definitions::Price economy::UpgradePriceOf(Entity manager) {
    if (const auto* discounted = manager.Try<ManagerUpgradePrice>()) {
        return discounted->value;
    }
    return manager.Get<ManagerDefinition>().model->GetCurrentLevelSpec(manager.Get<Manager>().level).price;
}

bool economy::CanUpgrade(IFinanceProcessor& finance, Entity manager) {
    return !manager.Get<ManagerDefinition>().model->IsLastLevel(manager.Get<Manager>().level) &&
           finance.IsEnough(UpgradeCardsOf(manager)) && finance.IsEnough(UpgradePriceOf(manager));
}

int economy::CardsToTheTop(Entity manager) {
    const ManagerModel& model = *manager.Get<ManagerDefinition>().model;
    int cards = 0;
    for (int level = manager.Get<Manager>().level; !model.IsLastLevel(level); ++level) {
        cards += model.GetCurrentLevelSpec(level).requiredCards;
    }
    return std::max(cards - ValueOf<CountCards>(manager), 0);
}

void economy::IncreaseUpgradeCount(GameWorld& game) { Increase<CollectedManagersUpgrades>(game, 1); }

namespace {

// The mark on a building's manager button: somebody can be hired or promoted, or only the money is missing.
State CheckUpgradeAvailable(GameWorld& game, IFinanceProcessor& finance, Entity building,
                            const std::string& managerId, bool isSoftCheck) {
    const Entity manager = GetManagerEntity(game, managerId);
    if (!manager.Alive()) {
        return State::NotAvailable;
    }
    const ManagerModel& model = *manager.Get<ManagerDefinition>().model;
    const int level = manager.Get<Manager>().level;
    const auto soft = std::make_shared<SoftCurrencyPrice>(ValueOf<ManagerAutomationLevelPrice>(building));
    const bool canAutomate =
        !building.Has<Automation>() && level >= building.Get<AutomationManager>().targetLevelForPurchase;
    if (canAutomate && model.cardType == definitions::ManagerCardType::Manager && finance.IsEnough(soft)) {
        return State::Available;
    }
    if (model.IsLastLevel(level) || !finance.IsEnough(UpgradeCardsOf(manager))) {
        return State::NotAvailable;
    }
    const definitions::Price price = canAutomate && isSoftCheck ? soft : UpgradePriceOf(manager);
    return finance.IsEnough(price) ? State::Available : State::PartialAvailable;
}

}  // namespace

State economy::GetNotifierState(GameWorld& game, IFinanceProcessor& finance, Entity building) {
    State best = CheckUpgradeAvailable(game, finance, building, building.Get<AutomationManager>().id, true);
    if (const auto* others = building.Try<OtherManagers>()) {
        for (const std::string& id : others->ids) {
            best = std::max(best, CheckUpgradeAvailable(game, finance, building, id, false));
        }
    }
    return best;
}
