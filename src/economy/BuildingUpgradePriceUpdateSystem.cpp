#include "economy/BuildingUpgradePriceUpdateSystem.h"

#include "economy/BuildingParamController.h"
#include "economy/IFinanceProcessor.h"
#include "economy/Numbers.h"
#include "engine/core/Needs.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"

using namespace economy;
using namespace world;
using definitions::SoftCurrencyPrice;

BuildingUpgradePriceUpdateSystem::BuildingUpgradePriceUpdateSystem(GameWorld& game,
                                                                   IFinanceProcessor& finance)
    : _game(game),
      _finance(finance),
      _open(game.Select(All<BuildingConfig, BuildingNumber, BuildingModel, Opened>())) {}

void BuildingUpgradePriceUpdateSystem::Execute() {
    const auto* chosen = _game.Try<UpgradeMode>();
    const auto mode = chosen ? chosen->mode : definitions::UpgradeMode::Single;
    const bool all = _game.Has<BuildingUpgradePriceRequiredUpgrade>();
    for (const Entity building : _open) {
        const int level = building.Get<BuildingConfig>().upgradeCount;
        const auto* offer = building.Try<BuildingUpgradePrice>();
        if (!all && offer && offer->currentLevel == level && offer->upgradeMode == mode) {
            continue;
        }
        const StepInfo step =
            BuildingParamController::GetCurrentBuildingStep(*building.Get<BuildingModel>().model, level);
        const int levels =
            mode == definitions::UpgradeMode::Single ? 1 : Affordable(building, step.nextStepLevel - level);
        building.Replace<BuildingUpgradePrice>(GetUpgradePrice(building, levels), level, level + levels, mode,
                                               step);
    }
    _game.Set<BuildingUpgradePriceRequiredUpgrade>(false);
}

// It is asked with each change of the player's money, so it halves what is left instead of trying each
// number.
int BuildingUpgradePriceUpdateSystem::Affordable(Entity building, int most) const {
    int least = 1;
    while (least < most) {
        const int middle = (least + most + 1) / 2;
        if (_finance.IsEnough(GetUpgradePrice(building, middle))) {
            least = middle;
        } else {
            most = middle - 1;
        }
    }
    return most;
}

definitions::Price BuildingUpgradePriceUpdateSystem::GetUpgradePrice(Entity building,
                                                                     int extraUpgrades) const {
    const double price = BuildingParamController::GetBuildingUpgradePrice(
        *building.Get<BuildingModel>().model, building.Get<BuildingConfig>().upgradeCount, extraUpgrades);
    return std::make_shared<SoftCurrencyPrice>(
        Finite(ValueOf<BuildingCollectionPriceDiscount>(building, 1) * price));
}

template<>
Type Describe<BuildingUpgradePriceUpdateSystem>() {
    return Class<BuildingUpgradePriceUpdateSystem>("Economy.BuildingUpgradePriceUpdateSystem")
        .Needs<GameWorld, IFinanceProcessor>();
}
