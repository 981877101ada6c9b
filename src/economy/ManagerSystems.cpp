#include "definitions/GlobalConstants.h"
#include "economy/LevelsService.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "shell/DefinitionsHolder.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Queries.h"

#include <algorithm>
#include <cmath>

// Managers multiply what their building earns; one of them lets it run by itself.
namespace economy {

using namespace world;
using definitions::ManagerModel;
using definitions::PieCurrencyPrice;

// All managers in the data exist from the beginning, even those the player has no card of.
class ManagersInitializeSystem final : public System {
public:
    ManagersInitializeSystem(GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _game(game), _definitions(definitions), _managers(game.Select<Manager>()) {}

    void Initialise() override {
        for (const ManagerModel& model : _definitions.All<ManagerModel>()) {
            Entity manager = FindBy(_managers, &Manager::id, model.id);
            if (!manager.Alive()) {
                manager = _game.Create();
                manager.Add<Manager>(model.id, 0, model.contentFilterTypes);
            }
            manager.Replace<ManagerDefinition>(&model);
        }
    }

private:
    GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    Group& _managers;
};

// Tells each building which managers belong to it, once they exist.
class BuildingManagerInitializeSystem final : public System {
public:
    BuildingManagerInitializeSystem(GameWorld& game, const LevelsService& levels)
        : _game(game),
          _levels(levels),
          _alone(game.Select(All<BuildingConfig, BuildingDefinition>().None<AutomationManager>())) {}

    void Execute() override {
        for (const Entity building : _alone) {
            const definitions::BaseBuildingModel& model = *building.Get<BuildingDefinition>().model;
            std::vector<std::string> others;
            for (const Entity manager : GetManagerEntities(_game, model.resourceType, _levels.LevelType())) {
                const std::string& id = manager.Get<Manager>().id;
                if (manager.Get<ManagerDefinition>().model->cardType != model.automationManager) {
                    others.push_back(id);
                } else if (!building.Has<AutomationManager>()) {
                    building.Add<AutomationManager>(id, model.requireAutoManagerLevel);
                }
            }
            if (!others.empty() && !building.Has<OtherManagers>()) {
                building.Add<OtherManagers>(std::move(others));
            }
        }
    }

private:
    GameWorld& _game;
    const LevelsService& _levels;
    Group& _alone;
};

// The factor for what a building makes: its managers, its collection and the purchased double income, all
// multiplied by each other.
class BuildingApplyMultiplierManagerSystem final : public ReactiveSystem {
public:
    explicit BuildingApplyMultiplierManagerSystem(GameWorld& game)
        : _game(game), _buildings(game.Select<BuildingConfig>()) {
        changes.Watch(game.Select<Manager>());
        changes.Watch(game.Select<AutomationManager>());
        changes.Watch(game.Select<Automation>(), On::Both);
        changes.Watch(game.Select<BarnCapacityIncrease>(), On::Both);
        changes.Watch(game.Select<TrainCapacityIncrease>(), On::Both);
        changes.Watch(game.Select<BuildingCollectionIncreaseProduction>(), On::Both);
        changes.Watch(game.Select<PersistentOfferMultiplier>(), On::Both);
    }

    void Initialise() override { React({}); }

private:
    void React(std::span<const Entity>) override {
        for (const Entity building : _buildings) {
            building.Replace<ManagerMultiplierIncome>(Multiplier(building));
        }
    }

    float Multiplier(Entity building) const {
        float all = 1;
        if (const auto* others = building.Try<OtherManagers>()) {
            for (const std::string& id : others->ids) {
                all *= MultiplierOf(id);
            }
        }
        if (const auto* first = building.Try<AutomationManager>()) {
            all *= MultiplierOf(first->id);
        }
        return all * ValueOf<BuildingCollectionIncreaseProduction>(building, 1) *
               ValueOf<TrainCapacityIncrease>(building, 1) * ValueOf<BarnCapacityIncrease>(building, 1) *
               (building.Has<PersistentOfferMultiplier>() ? 2 : 1);
    }

    float MultiplierOf(const std::string& id) const {
        const Entity manager = GetManagerEntity(_game, id);
        const int level = manager.Alive() ? manager.Get<Manager>().level : 0;
        if (level <= 0) {
            return 1;
        }
        const ManagerModel& model = *manager.Get<ManagerDefinition>().model;
        return static_cast<float>(model.GetCurrentLevelSpec(level).multiplier);
    }

    GameWorld& _game;
    Group& _buildings;
};

// The first card hires a manager.
class ManagerSetFirstLevelSystem final : public System {
public:
    explicit ManagerSetFirstLevelSystem(GameWorld& game)
        : _game(game), _managers(game.Select(All<Manager, CountCards>().None<New>())) {}

    void Execute() override {
        for (const Entity entity : _managers) {
            Manager manager = entity.Get<Manager>();
            if (entity.Get<CountCards>().value != 0 && manager.level <= 0) {
                manager.level = 1;
                entity.Replace<Manager>(std::move(manager));
                entity.Set<New>(true);
                IncreaseUpgradeCount(_game);
            }
        }
    }

private:
    GameWorld& _game;
    Group& _managers;
};

// How many pies a promotion costs, with the discount if the player has bought it.
class ManagerPriceDiscountSystem final : public ReactiveSystem {
public:
    ManagerPriceDiscountSystem(GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _game(game), _definitions(definitions), _managers(game.Select(All<ManagerDefinition, Manager>())) {
        changes.Watch(_managers);
        changes.Watch(game.Select<ManagerUpgradePriceDiscountPurchased>(), On::Both);
    }

private:
    // Whole pies, so that the button says exactly what is taken. The discount never makes a promotion free.
    static double WholePies(double price, double factor) {
        return std::max(std::round(price * factor), std::min(price, 1.));
    }

    void React(std::span<const Entity>) override {
        const double discount = _definitions.Get<definitions::GlobalConstants>().managerUpgradePriceDiscount;
        const double factor =
            discount > 0 && _game.Has<ManagerUpgradePriceDiscountPurchased>() ? discount : 1;
        for (const Entity manager : _managers) {
            const ManagerModel& model = *manager.Get<ManagerDefinition>().model;
            const definitions::Price& price = model.GetCurrentLevelSpec(manager.Get<Manager>().level).price;
            if (const auto* pies = dynamic_cast<const PieCurrencyPrice*>(price.get())) {
                manager.Replace<ManagerUpgradePrice>(
                    std::make_shared<PieCurrencyPrice>(WholePies(pies->Amount(), factor)));
            } else if (!dynamic_cast<const definitions::EventPieCurrencyPrice*>(price.get())) {
                const definitions::IPrice* other = price.get();
                LogOnce(LogLevel::Error,
                        "Expected manager upgrade price of type 'PieCurrencyPrice' but got '" +
                            (other ? ShortNameOf(typeid(*other)) : "nothing") +
                            ". Cannot apply a discount!'");
            }
        }
    }

    GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    Group& _managers;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<ManagersInitializeSystem>() {
    return Class<ManagersInitializeSystem>("Economy.ManagersInitializeSystem")
        .Needs<GameWorld, shell::DefinitionsHolder>();
}
template<>
Type Describe<BuildingManagerInitializeSystem>() {
    return Class<BuildingManagerInitializeSystem>("Economy.BuildingManagerInitializeSystem")
        .Needs<GameWorld, LevelsService>();
}
template<>
Type Describe<BuildingApplyMultiplierManagerSystem>() {
    return Class<BuildingApplyMultiplierManagerSystem>("Economy.BuildingApplyMultiplierManagerSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<ManagerSetFirstLevelSystem>() {
    return Class<ManagerSetFirstLevelSystem>("Economy.ManagerSetFirstLevelSystem").Needs<GameWorld>();
}
template<>
Type Describe<ManagerPriceDiscountSystem>() {
    return Class<ManagerPriceDiscountSystem>("Economy.ManagerPriceDiscountSystem")
        .Needs<GameWorld, shell::DefinitionsHolder>();
}
