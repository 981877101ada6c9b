#include "economy/BuildingsUpgradeController.h"

#include "economy/BuildingParamController.h"
#include "economy/BuildingUpgradePriceUpdateSystem.h"
#include "economy/IFinanceProcessor.h"
#include "economy/ISaver.h"
#include "engine/core/Scope.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"

#include <algorithm>

using namespace economy;
using namespace world;

BuildingsUpgradeController::BuildingsUpgradeController(Lifetime& scopeLife, GameWorld& game,
                                                       IFinanceProcessor& finance,
                                                       BuildingParamController& params,
                                                       BuildingUpgradePriceUpdateSystem& prices,
                                                       ISaver& saver)
    : life(scopeLife), _game(game), _finance(finance), _params(params), _prices(prices), _saver(saver) {}

Promise<bool> BuildingsUpgradeController::Pay(definitions::Price price) {
    try {
        co_await _finance.Process(std::move(price));
    } catch (const std::exception&) {
        co_return false;  // the player knows why
    }
    co_return true;
}

Promise<> BuildingsUpgradeController::OpenBuilding(Entity building) {
    const auto* offer = building.Try<BuildingPurchasePrice>();
    if (!offer) {
        co_return;
    }
    const bool paid = co_await Pay(offer->price);
    if (!paid || !building.Has<BuildingPurchasePrice>()) {
        co_return;
    }
    building.Set<Opened>(true);
    building.Set<Closed>(false);
    building.Remove<BuildingPurchasePrice>();
    buildingOpened.Raise(building);
    _saver.Save(true);
}

Promise<bool> BuildingsUpgradeController::BuyUpgrade(Entity building) {
    const auto* offer = building.Try<BuildingUpgradePrice>();
    const auto* highest = building.Try<BuildingMaxLevel>();
    if (!offer || (highest && building.Get<BuildingConfig>().upgradeCount >= highest->value)) {
        co_return false;
    }
    const int target = offer->targetLevel;  // what the price was for
    const bool paid = co_await Pay(offer->price);
    if (!paid || !building.Alive()) {
        co_return false;
    }
    SetLevel(building, std::max(target, building.Get<BuildingConfig>().upgradeCount));
    co_return true;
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
        const definitions::Reward reward = _params.GetStepReward(*building.Get<BuildingModel>().model, level);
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
        .Needs<Lifetime, GameWorld, IFinanceProcessor, BuildingParamController,
               BuildingUpgradePriceUpdateSystem, ISaver>();
}
