#include "economy/BuildingUpgradePriceUpdateSystem.h"

#include "economy/BuildingParamController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/Numbers.h"
#include "engine/core/Needs.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"

#include <algorithm>

using namespace economy;
using namespace world;
using definitions::SoftCurrencyPrice;
using definitions::UpgradeMode;

namespace {

bool Offers(const BuildingUpgradePrice& offer, int targetLevel, double amount) {
    return offer.targetLevel == targetLevel &&
           dynamic_cast<const SoftCurrencyPrice&>(*offer.price).amount == amount;
}

}  // namespace

BuildingUpgradePriceUpdateSystem::BuildingUpgradePriceUpdateSystem(GameWorld& game,
                                                                   IFinanceProcessor& finance)
    : _game(game),
      _finance(finance),
      _open(game.Select(All<BuildingConfig, BuildingNumber, BuildingDefinition, Opened>())) {}

void BuildingUpgradePriceUpdateSystem::Execute() {
    const UpgradeMode mode = ValueOf<CurrentUpgradeMode>(_game);
    const bool all = _game.Has<BuildingUpgradePriceRequiredUpgrade>();
    for (const Entity building : _open) {
        const auto* offer = building.Try<BuildingUpgradePrice>();
        const bool isNew = !offer || offer->currentLevel != building.Get<BuildingConfig>().upgradeCount ||
                           offer->upgradeMode != mode;
        if (all || isNew) {
            Renew(building, mode, isNew ? nullptr : offer);
        }
    }
    _game.Set<BuildingUpgradePriceRequiredUpgrade>(false);
}

// Usually the player's money has changed but the price hasn't: then the component isn't replaced.
void BuildingUpgradePriceUpdateSystem::Renew(Entity building, UpgradeMode mode,
                                             const BuildingUpgradePrice* before) const {
    const definitions::BaseBuildingModel& model = *building.Get<BuildingDefinition>().model;
    const int level = building.Get<BuildingConfig>().upgradeCount;
    const StepInfo step = BuildingParamController::GetCurrentBuildingStep(model, level);
    const int last = std::min(step.nextStepLevel, model.maxUpgradedLevel);
    const int levels = mode == UpgradeMode::Single ? 1 : Affordable(building, last - level);
    const double amount = GetUpgradePrice(building, levels);
    if (!before || !Offers(*before, level + levels, amount)) {
        building.Replace<BuildingUpgradePrice>(std::make_shared<SoftCurrencyPrice>(amount), level,
                                               level + levels, mode, step);
    }
}

// A binary search, because this runs whenever the player's money changes.
int BuildingUpgradePriceUpdateSystem::Affordable(Entity building, int most) const {
    int least = 1;
    while (least < most) {
        const int middle = (least + most + 1) / 2;
        if (_finance.IsEnough(std::make_shared<SoftCurrencyPrice>(GetUpgradePrice(building, middle)))) {
            least = middle;
        } else {
            most = middle - 1;
        }
    }
    return most;
}

double BuildingUpgradePriceUpdateSystem::GetUpgradePrice(Entity building, int extraUpgrades) const {
    const double price = BuildingParamController::GetBuildingUpgradePrice(
        *building.Get<BuildingDefinition>().model, building.Get<BuildingConfig>().upgradeCount,
        extraUpgrades);
    return Finite(ValueOf<BuildingCollectionPriceDiscount>(building, 1) * price);
}

template<>
Type Describe<BuildingUpgradePriceUpdateSystem>() {
    return Class<BuildingUpgradePriceUpdateSystem>("Economy.BuildingUpgradePriceUpdateSystem")
        .Needs<GameWorld, IFinanceProcessor>();
}
