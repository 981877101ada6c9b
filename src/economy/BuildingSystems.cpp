#include "economy/BuildingParamController.h"
#include "economy/LevelsService.h"
#include "economy/Numbers.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <fmt/format.h>

#include <stdexcept>

// Keeps buildings in step with the level's data and with everything that changes what they earn and cost.
namespace economy {

using namespace definitions;
using namespace world;

// Creates the buildings that are missing from the player's save.
class BuildingInitializeLevelSystem final : public System {
public:
    BuildingInitializeLevelSystem(GameWorld& game, const LevelsService& levels)
        : _game(game), _levels(levels), _buildings(game.Select(All<BuildingConfig, BuildingNumber>())) {}

    void Initialise() override {
        const std::vector<definitions::Building>& models = _levels.Level()->buildings;
        for (int number = 0; number < static_cast<int>(models.size()); ++number) {
            if (!FindBy(_buildings, &BuildingNumber::value, number).Alive()) {
                Create(number, *models[static_cast<std::size_t>(number)]);
            }
        }
    }

private:
    void Create(int number, const BaseBuildingModel& model) {
        const Entity building = _game.Create();
        building.Add<BuildingConfig>(1);
        building.Add<BuildingDefinition>(&model);
        building.Add<BuildingNumber>(number);
        building.Set<Unique>(model.isUniqueBuilding);
        const bool farm = model.EnumType() == BuildingTypeEnum::Business;
        building.Set<Closed>(farm);
        building.Set<Opened>(!farm);
        building.Set<ConstructionAnimPlayed>(!farm);
    }

    GameWorld& _game;
    const LevelsService& _levels;
    Group& _buildings;
};

// A saved building takes its figures from the current data. One that its town no longer has is removed.
class BuildingDefinitionUpdateSystem final : public System {
public:
    BuildingDefinitionUpdateSystem(GameWorld& game, const LevelsService& levels)
        : _levels(levels),
          _buildings(game.Select(All<BuildingConfig, BuildingNumber>())),
          _unknown(game.Select(All<BuildingConfig, BuildingNumber>().None<BuildingDefinition, Cleanup>())) {}

    void Initialise() override { Update(_buildings); }
    void Execute() override { Update(_unknown); }

private:
    void Update(const Group& buildings) {
        for (const Entity building : buildings) {
            const std::vector<definitions::Building>& models = _levels.Level()->buildings;
            const int number = building.Get<BuildingNumber>().value;
            if (number < 0 || number >= static_cast<int>(models.size())) {
                LogWarning(fmt::format("Delete building #{} - too many buildings on this level (max={})",
                                       number, models.size()));
                building.Set<Cleanup>(true);
                continue;
            }
            const BaseBuildingModel& model = *models[static_cast<std::size_t>(number)];
            building.Replace<BuildingDefinition>(&model);
            building.Set<Unique>(model.isUniqueBuilding);
            if (const auto* stock = building.Try<AccumulatedProduct>(); stock && stock->value < 0) {
                building.Remove<AccumulatedProduct>();
            }
        }
    }

    const LevelsService& _levels;
    Group& _buildings;
    Group& _unknown;
};

// When an event ends, each building changes between two stages of its work, not in the middle of one.
class BuildingGameEventUpdateReqSystem final : public ReactiveSystem {
public:
    explicit BuildingGameEventUpdateReqSystem(GameWorld& game) : _buildings(game.Select<BuildingConfig>()) {
        changes.Watch(game.Select<BuildingDurationConstEvent>(), On::Removed);
        changes.Watch(game.Select<BuildingProductionIncreaseEvent>(), On::Removed);
        changes.Watch(game.Select<BuildingDurationMultiplierEvent>(), On::Removed);
        changes.Watch(game.Select<ConcreteBuildingProductionIncreaseEvent>(), On::Removed);
    }

private:
    void React(std::span<const Entity>) override {
        for (const Entity building : _buildings) {
            building.Set<BuildingParamsUpdateReq>(true);
        }
    }

    Group& _buildings;
};

// What it costs to build a new farm: the price in the data, times the factor of its town.
class BuildingPurchasePriceUpdateSystem final : public System {
public:
    explicit BuildingPurchasePriceUpdateSystem(GameWorld& game)
        : _closed(
              game.Select(All<BuildingConfig, Closed, BuildingDefinition>().None<BuildingPurchasePrice>())) {}

    void Execute() override {
        for (const Entity building : _closed) {
            building.Add<BuildingPurchasePrice>(PriceOf(*building.Get<BuildingDefinition>().model));
        }
    }

private:
    static Price PriceOf(const BaseBuildingModel& model) {
        const IPrice* price = model.priceOpen.get();
        if (const auto* soft = dynamic_cast<const SoftCurrencyPrice*>(price)) {
            return std::make_shared<SoftCurrencyPrice>(Finite(soft->amount * model.levelMultiplier));
        }
        if (const auto* big = dynamic_cast<const BigSoftCurrencyPrice*>(price)) {
            return std::make_shared<BigSoftCurrencyPrice>(big->amount * ToBigInteger(model.levelMultiplier));
        }
        if (!dynamic_cast<const FreePrice*>(price)) {
            throw std::invalid_argument((price ? ShortNameOf(typeid(*price)) : "No price") +
                                        " is not supported!");
        }
        return model.priceOpen;
    }

    Group& _closed;
};

// A new level, manager or boost changes at once what the buildings earn.
class BuildingParametersSystem final : public ReactiveSystem {
public:
    BuildingParametersSystem(GameWorld& game, BuildingParamController& params) : _params(params) {
        changes.Watch(game.Select(All<BuildingConfig, BuildingDefinition>()));
        changes.Watch(game.Select<ManagerMultiplierIncome>());
        changes.Watch(game.Select<BoosterMultiplier>());
        changes.Watch(game.Select<BuildingDurationConstEvent>());
        changes.Watch(game.Select<BuildingProductionIncreaseEvent>());
        changes.Watch(game.Select<BuildingDurationMultiplierEvent>());
        changes.Watch(game.Select<ConcreteBuildingProductionIncreaseEvent>());
    }

private:
    void React(std::span<const Entity>) override { _params.UpdateAllParameters(); }

    BuildingParamController& _params;
};

// No building stays above the highest level in the data, whatever its save says.
class BuildingMaxLevelSystem final : public System {
public:
    explicit BuildingMaxLevelSystem(GameWorld& game)
        : _buildings(game.Select(All<BuildingConfig, BuildingDefinition>().None<BuildingMaxLevel>())) {}

    void Execute() override {
        for (const Entity building : _buildings) {
            const int highest = building.Get<BuildingDefinition>().model->maxUpgradedLevel;
            building.Add<BuildingMaxLevel>(highest);
            if (building.Get<BuildingConfig>().upgradeCount > highest) {
                building.Replace<BuildingConfig>(highest);
            }
        }
    }

private:
    Group& _buildings;
};

// The upgrade buttons depend on how many levels the player's coins can pay for.
class BuildingUpgradePriceRequiredOnChangeSoftSystem final : public ReactiveSystem {
public:
    explicit BuildingUpgradePriceRequiredOnChangeSoftSystem(GameWorld& game) : _game(game) {
        changes.Watch(game.Select<SoftCurrency>());
    }

private:
    void React(std::span<const Entity>) override { _game.Set<BuildingUpgradePriceRequiredUpgrade>(true); }

    GameWorld& _game;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<BuildingInitializeLevelSystem>() {
    return Class<BuildingInitializeLevelSystem>("Economy.BuildingInitializeLevelSystem")
        .Needs<GameWorld, LevelsService>();
}
template<>
Type Describe<BuildingDefinitionUpdateSystem>() {
    return Class<BuildingDefinitionUpdateSystem>("Economy.BuildingDefinitionUpdateSystem")
        .Needs<GameWorld, LevelsService>();
}
template<>
Type Describe<BuildingGameEventUpdateReqSystem>() {
    return Class<BuildingGameEventUpdateReqSystem>("Economy.BuildingGameEventUpdateReqSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingPurchasePriceUpdateSystem>() {
    return Class<BuildingPurchasePriceUpdateSystem>("Economy.BuildingPurchasePriceUpdateSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingParametersSystem>() {
    return Class<BuildingParametersSystem>("Economy.BuildingParametersSystem")
        .Needs<GameWorld, BuildingParamController>();
}
template<>
Type Describe<BuildingMaxLevelSystem>() {
    return Class<BuildingMaxLevelSystem>("Economy.BuildingMaxLevelSystem").Needs<GameWorld>();
}
template<>
Type Describe<BuildingUpgradePriceRequiredOnChangeSoftSystem>() {
    return Class<BuildingUpgradePriceRequiredOnChangeSoftSystem>(
               "Economy.BuildingUpgradePriceRequiredOnChangeSoftSystem")
        .Needs<GameWorld>();
}
