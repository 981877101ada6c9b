#include "economy/BuildingParamController.h"

#include "definitions/GlobalConstants.h"
#include "definitions/Rewards.h"
#include "economy/Numbers.h"
#include "engine/core/FindIn.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "shell/DefinitionsHolder.h"
#include "world/Boosters.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>
#include <stdexcept>

using namespace economy;
using namespace definitions;
using namespace world;

namespace {

constexpr float minDuration = 0.5f;         // the fastest production of a farm, in seconds
constexpr float minWagonTripDuration = 10;  // the fastest trip of the donkey's cart

// The formulas by which income grows with the level; the data names one for each building.
double OldStyle(const BaseBuildingModel& model, int level, double first) {
    double steps = 1;
    for (const BuildingStepSpec& step : model.stepSpecs) {
        if (step.levels.min > level) {
            break;
        }
        steps *= step.multiplier;
    }
    return level * first * (steps * model.increaseIncomeMultiplier);
}

double Tarvo(const BaseBuildingModel& model, int level, double first) {
    const std::vector<BuildingStepSpec>& steps = model.stepSpecs;
    const auto holds = [level](const BuildingStepSpec& step) { return step.levels.IsInRange(level); };
    auto step = std::ranges::find_if(steps, holds);
    if (step == steps.end()) {
        step = level >= 1 ? steps.end() - 1 : steps.begin();
    }
    const auto number = step - steps.begin();
    double income = level * first;
    if (number > 0) {
        income = steps[1].multiplier * first * (number > 1 ? step->multiplier : 1) *
                 std::pow(model.increaseIncomeMultiplier, static_cast<float>(level));
    }
    return income / model.incomeProductionTime;
}

double Quindle(const BaseBuildingModel& model, int level, double first) {
    const std::vector<BuildingStepSpec>& all = model.stepSpecs;
    double steps = 1;  // stays 1 at a level shared by the first two steps
    for (std::size_t i = 1; i < all.size() && all[0].levels.max < level && all[i].levels.min <= level; ++i) {
        steps *= all[i].multiplier + 1;
    }
    return level * first * steps;
}

}  // namespace

// What managers, boosters and running events change in a building.
struct BuildingParamController::Changes {
    float income = 1;
    float production = 1;
    float duration = 1;
    float constDuration = 0;

    float DurationOf(float usual) const { return duration * (constDuration >= 1 ? constDuration : usual); }
};

BuildingParamController::BuildingParamController(GameWorld& game, const shell::DefinitionsHolder& definitions,
                                                 IRandom& random)
    : _game(game),
      _constants(definitions.Get<GlobalConstants>()),
      _random(random),
      _buildings(game.Select(All<BuildingConfig, BuildingDefinition>())),
      _farmEvents(game.Select<ConcreteBuildingProductionIncreaseEvent>()) {}

double BuildingParamController::CalculateIncome(const BaseBuildingModel& model, int level, double first) {
    switch (model.incomeFormula) {
        case IncomeFormulaType::OldStyle:
            return Finite(OldStyle(model, level, first));
        case IncomeFormulaType::Tarvo:
            return Finite(Tarvo(model, level, first));
        case IncomeFormulaType::Quindle:
            return Finite(Quindle(model, level, first));
    }
    throw std::out_of_range("A building has no formula of income: " + model.id);
}

float BuildingParamController::GetProductionTime(const BaseBuildingModel& model, int level) {
    float time = model.incomeProductionTime;
    for (const BuildingStepSpec& step : model.stepSpecs) {
        if (step.levels.min > level) {
            break;
        }
        time /= step.productionTimeDecreaseDivider > 0 ? step.productionTimeDecreaseDivider : 1;
    }
    return std::max(time, 1.f);
}

// The price of several levels is rounded up only once, so they never cost more together than one by one.
double BuildingParamController::GetBuildingUpgradePrice(const BaseBuildingModel& model, int level,
                                                        int extraUpgrades) {
    const double ratio = model.increaseUpgradePriceMultiplier;
    double sum = 0;
    for (int i = 0; i < extraUpgrades; ++i) {
        sum += std::pow(ratio, std::max(0, level + i));
    }
    return Finite(std::ceil(sum * model.firstUpgradePrice));
}

const BuildingStepSpec* BuildingParamController::GetStepSpec(const BaseBuildingModel& model, int level) {
    return FindIn(model.stepSpecs,
                  [level](const BuildingStepSpec& step) { return step.levels.IsInRange(level); });
}

StepInfo BuildingParamController::GetCurrentBuildingStep(const BaseBuildingModel& model, int level) {
    const BuildingStepSpec* step = GetStepSpec(model, level);
    if (!step) {
        return {model.maxUpgradedLevel, model.maxUpgradedLevel};
    }
    const bool last = step == &model.stepSpecs.back();
    return {step->levels.min, last ? model.maxUpgradedLevel : step[1].levels.min};
}

Reward BuildingParamController::GetStepReward(const BaseBuildingModel& model, int level) {
    const BuildingStepSpec* step = GetStepSpec(model, level);
    if (!step || step->pieReward.max < 1) {
        return std::make_shared<FreeReward>();
    }
    const int amount = step->pieReward.GetRandom(_random);
    if (_game.Has<UseEventPieCurrency>()) {
        return std::make_shared<EventPieCurrencyReward>(amount);
    }
    return std::make_shared<PieCurrencyReward>(amount);
}

BuildingParamController::Changes BuildingParamController::ChangesOf(Entity building) const {
    Changes changes;
    const BuildingTypeEnum type = building.Get<BuildingDefinition>().model->EnumType();
    const auto* managers = building.Try<ManagerMultiplierIncome>();
    changes.income = (managers ? managers->currentValue : 1) * ValueOf<BoosterMultiplier>(_game, 1);

    const auto* constant = _game.Try<BuildingDurationConstEvent>();
    changes.constDuration = constant && constant->buildingTypeAffected == type ? constant->duration : 0;
    const auto* faster = _game.Try<BuildingDurationMultiplierEvent>();
    changes.duration = faster && faster->buildingTypeAffected == type ? faster->multiplier : 1;
    const auto* more = _game.Try<BuildingProductionIncreaseEvent>();
    changes.production = more && more->buildingTypeAffected == type ? more->multiplier : 1;
    for (const Entity event : _farmEvents) {
        const auto& [number, multiplier] = event.Get<ConcreteBuildingProductionIncreaseEvent>();
        if (number == building.Get<BuildingNumber>().value) {
            changes.production *= multiplier;
            break;
        }
    }
    return changes;
}

double BuildingParamController::IncomeOf(const BaseBuildingModel& model, int level, const Changes& changes) {
    const double first = model.firstIncomePerSec * model.levelMultiplier * changes.income;
    return Finite(CalculateIncome(model, level, first) * changes.production);
}

BigInt BuildingParamController::GetIncomePerIteration(Entity farm, int level) const {
    const BaseBuildingModel& model = *farm.Get<BuildingDefinition>().model;
    return ToBigInteger(IncomeOf(model, level, ChangesOf(farm)) * GetProductionTime(model, level));
}

void BuildingParamController::UpdateParameters(Entity building) {
    const BaseBuildingModel& model = *building.Get<BuildingDefinition>().model;
    const int level = building.Get<BuildingConfig>().upgradeCount;
    const Changes changes = ChangesOf(building);
    const double income = IncomeOf(model, level, changes);

    if (const auto* train = dynamic_cast<const TrainBuildingModel*>(&model)) {
        building.Replace<TrainBuilding>(income, changes.DurationOf(train->transferCurrencyTime) *
                                                    ValueOf<TrainLoadingSpeedIncrease>(building, 1));
    } else if (const auto* barn = dynamic_cast<const BarnBuildingModel*>(&model)) {
        building.Replace<BarnBuilding>(income);
        building.Replace<WagonProductionConfig>(
            std::max(minWagonTripDuration,
                     barn->wagonTripDuration * ValueOf<WagonSpeedIncrease>(building, 1)),
            changes.DurationOf(barn->wagonFullLoadingTime) * ValueOf<WagonLoadingSpeedIncrease>(building, 1),
            changes.DurationOf(barn->wagonFullUnLoadingTime), ToBigInteger(income));
    } else {
        const float time = GetProductionTime(model, level);
        building.Replace<BusinessBuilding>(income);
        building.Replace<ProductionConfig>(
            ToBigInteger(income * time),
            std::max(changes.DurationOf(time) * ValueOf<ProductionCycleSpeedUp>(building, 1), minDuration),
            std::max(_constants.precycleDuration * ValueOf<ProdPrecycleSpeedUp>(building, 1),
                     _constants.minPrecycleDuration));
    }
}

void BuildingParamController::UpdateAllParameters() {
    for (const Entity building : _buildings) {
        UpdateParameters(building);
    }
}

void BuildingParamController::UpdateParamsConditional(Entity building) {
    if (building.Has<BuildingParamsUpdateReq>()) {
        UpdateParameters(building);
        building.Set<BuildingParamsUpdateReq>(false);
    }
}

template<>
Type Describe<BuildingParamController>() {
    return Class<BuildingParamController>("Economy.BuildingParamController")
        .Needs<GameWorld, shell::DefinitionsHolder, IRandom>();
}
