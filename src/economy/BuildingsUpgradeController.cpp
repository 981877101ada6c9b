#include "economy/BuildingsUpgradeController.h"

#include "definitions/Rewards.h"
#include "economy/BuildingParamController.h"
#include "economy/BuildingUpgradePriceUpdateSystem.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ISaver.h"
#include "engine/core/Needs.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

#include <algorithm>

using namespace economy;
using namespace world;

BuildingsUpgradeController::BuildingsUpgradeController(Lifetime& scopeLife, IFinanceProcessor& finance,
                                                       IPurchaseTracker& purchases,
                                                       BuildingParamController& params,
                                                       BuildingUpgradePriceUpdateSystem& prices,
                                                       ISaver& saver)
    : life(scopeLife),
      _finance(finance),
      _purchases(purchases),
      _params(params),
      _prices(prices),
      _saver(saver) {}

Promise<Deal> BuildingsUpgradeController::OpenBuilding(Entity building) {
    const auto* offer = building.Try<BuildingPurchasePrice>();
    if (!offer) {
        return Deal::Refused;
    }
    return _purchases.Buy({.prices = {offer->price}, .give = [this, building] { Open(building); }});
}

void BuildingsUpgradeController::Open(Entity building) {
    building.Set<Opened>(true);
    building.Set<Closed>(false);
    building.Remove<BuildingPurchasePrice>();
    buildingOpened.Raise(building);
}

Promise<Deal> BuildingsUpgradeController::BuyUpgrade(Entity building) {
    const auto* offer = building.Try<BuildingUpgradePrice>();
    const auto* highest = building.Try<BuildingMaxLevel>();
    if (!offer || (highest && building.Get<BuildingConfig>().upgradeCount >= highest->value)) {
        return Deal::Refused;
    }
    return _purchases.Buy({.prices = {offer->price},
                           .give = [this, building, target = offer->targetLevel] {  // the level paid for
                               SetLevel(building,
                                        std::max(target, building.Get<BuildingConfig>().upgradeCount));
                           }});
}

void BuildingsUpgradeController::AddUpgrades(Entity building, int additionalUpgrades) {
    const int level = building.Get<BuildingConfig>().upgradeCount;
    const int last = std::min(level + additionalUpgrades, building.Get<BuildingMaxLevel>().value);
    const auto oneSave = _saver.HoldSaves();
    for (int next = level + 1; next <= last; ++next) {
        SetLevel(building, next);
    }
}

void BuildingsUpgradeController::SetLevel(Entity building, int level) {
    const auto offer = building.Get<BuildingUpgradePrice>();  // as it was before
    building.Replace<BuildingConfig>(level);
    if (level >= offer.step.nextStepLevel) {
        const definitions::Reward reward =
            _params.GetStepReward(*building.Get<BuildingDefinition>().model, level);
        if (!dynamic_cast<const definitions::FreeReward*>(reward.get())) {
            _finance.Process(reward, definitions::RewardViewOptions::DisableNotify);
        }
        stepReached.Raise({building, level, offer.price, reward});
    }
    _prices.Execute();
    _saver.Save(true);
}

template<>
Type Describe<BuildingsUpgradeController>() {
    return Class<BuildingsUpgradeController>("Economy.BuildingsUpgradeController")
        .Needs<Lifetime, IFinanceProcessor, IPurchaseTracker, BuildingParamController,
               BuildingUpgradePriceUpdateSystem, ISaver>();
}
