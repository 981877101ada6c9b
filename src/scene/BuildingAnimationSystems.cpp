#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "scene/BuildingView.h"
#include "scene/BuildingsViewController.h"
#include "scene/Capabilities.h"
#include "scene/GameEventFX.h"
#include "scene/TrainViewController.h"
#include "scene/ValleyScene.h"
#include "scene/VisualsExtensions.h"
#include "scene/WagonView.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/Visuals.h"

#include <algorithm>

using namespace world;
using definitions::BuildingTypeEnum;

// Makes the animations follow what happens in buildings.
namespace scene {

// Passes each changed building on to the controller that shows it.
class BuildingVisualSystem : public ReactiveSystem {
protected:
    using Show = void (BuildingsViewController::*)(Entity building);

    BuildingVisualSystem(BuildingsViewController& controller, Show show)
        : _controller(controller), _show(show) {}

private:
    void React(std::span<const Entity> changed) final {
        for (const Entity building : changed) {
            (_controller.*_show)(building);
        }
    }

    BuildingsViewController& _controller;
    const Show _show;
};

// A new step may bring something new into the yard of a farm.
class BuildingVisualUpgradeSystem final : public BuildingVisualSystem {
public:
    BuildingVisualUpgradeSystem(GameWorld& game, BuildingsViewController& controller)
        : BuildingVisualSystem(controller, &BuildingsViewController::UpdateUpgradeLevelView) {
        changes.Watch(game.Select(All<BuildingConfig, BuildingSetView>().None<RestrictChange>()));
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<BuildingSetView>() && !building.Has<RestrictChange>();
    }
};

// Plays a sound when finished goods wait for a tap.
class BuildingVisualProductionReadySystem final : public BuildingVisualSystem {
public:
    BuildingVisualProductionReadySystem(GameWorld& game, BuildingsViewController& controller)
        : BuildingVisualSystem(controller, &BuildingsViewController::OnProductionReady) {
        changes.Watch(game.Select<ProductReady>());
    }

private:
    bool Filter(Entity building) const override { return building.Has<ProductReady>(); }
};

// The farmer feeds the animals during the pause before each round of production.
class BuildingVisualProductionAnimSystem final : public BuildingVisualSystem {
public:
    BuildingVisualProductionAnimSystem(GameWorld& game, BuildingsViewController& controller)
        : BuildingVisualSystem(controller, &BuildingsViewController::UpdateProductionAnim) {
        changes.Watch(game.Select<PrecycleInProgress>(), On::Both);
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<BuildingConfig>() && building.Has<ProductionConfig>();
    }
};

class BuildingVisualAccumulatedRemovedSystem final : public BuildingVisualSystem {
public:
    BuildingVisualAccumulatedRemovedSystem(GameWorld& game, BuildingsViewController& controller)
        : BuildingVisualSystem(controller, &BuildingsViewController::OnReadyProductionRemoved) {
        changes.Watch(game.Select<AccumulatedProduct>(), On::Both);
    }

private:
    bool Filter(Entity building) const override {
        const AccumulatedProduct* product = building.Try<AccumulatedProduct>();
        return building.Has<BuildingNumber>() && (!product || product->value == BigInt());
    }
};

// The crates at the barn and on the train show how full both are.
class BuildingVisualProductionAccumulatedSystem final : public BuildingVisualSystem {
public:
    BuildingVisualProductionAccumulatedSystem(GameWorld& game, BuildingsViewController& controller)
        : BuildingVisualSystem(controller, &BuildingsViewController::UpdateAccumulatedView) {
        changes.Watch(game.Select(All<world::BuildingViewRef, BuildingSetView>()));
        changes.Watch(game.Select<BarnBuilding>());
        changes.Watch(game.Select<AccumulatedProduct>(), On::Both);
    }

private:
    bool Filter(Entity building) const override { return building.Has<world::BuildingViewRef>(); }
};

// The loaded train leaves the station.
class TrainVisualProductionSystem final : public System {
public:
    TrainVisualProductionSystem(GameWorld& game, BuildingsViewController& controller)
        : _controller(controller), _starting(game.Select<TrainStartAnimation>()) {}

    void Execute() override {
        for (const Entity building : _starting) {
            _controller.OnProductionAnimStop(building);
            building.Set<TrainStartAnimation>(false);
            if (const Timer* timer = building.Try<Timer>()) {
                _controller.OnTrainStart(building, timer->current);
            }
        }
    }

private:
    BuildingsViewController& _controller;
    Group& _starting;
};

// Animals show that one of their kind was hired or promoted.
class BuildingVisualAnimalUpgradeSystem final : public ReactiveSystem {
public:
    BuildingVisualAnimalUpgradeSystem(GameWorld& game, BuildingsViewController& controller)
        : _game(game),
          _controller(controller),
          _buildings(game.Select(All<BuildingDefinition, BuildingSetView>().None<RestrictChange>())) {
        changes.Watch(_buildings);
        changes.Watch(game.Select<AutomationManager>());
        changes.Watch(game.Select<OtherManagers>());
        changes.Watch(game.Select<Manager>());
        changes.Watch(game.Select<Automation>());
        changes.Watch(game.Select<AvailableChangeAnimalSkin>());
        changes.Watch(game.Select<world::WagonViewRef>());
        changes.Watch(game.Select<BuildingProductionIncreaseEvent>(), On::Both);
    }

private:
    void React(std::span<const Entity>) override {
        for (const Entity building : _buildings) {
            if (building.Has<AvailableChangeAnimalSkin>() || building.Has<BarnBuilding>()) {
                _controller.UpdateAnimalsUpgradeView(building, IsUpgraded(building));
            }
        }
    }

    // Whether the animals of a farm wear their better look, because their card was hired.
    bool IsUpgraded(Entity building) const {
        constexpr auto animal = definitions::ManagerCardType::Animal;
        const definitions::BaseBuildingModel& model = *building.Get<BuildingDefinition>().model;
        if (model.automationManager == animal) {
            return building.Has<Automation>();
        }
        const OtherManagers* others = building.Try<OtherManagers>();
        return others && std::ranges::any_of(others->ids, [&](const std::string& id) {
                   const Entity manager = GetManagerEntity(_game, id);
                   const ManagerDefinition* card = manager.Try<ManagerDefinition>();
                   return card && card->model->cardType == animal &&
                          card->model->resourceType == model.resourceType && manager.Get<Manager>().level > 0;
               });
    }

    GameWorld& _game;
    BuildingsViewController& _controller;
    Group& _buildings;
};

// Lets the animals of a farm change their look once the player has hired an animal for it.
class BuildingAvailableChangeAnimalSkinInitializeSystem final : public ReactiveSystem {
public:
    BuildingAvailableChangeAnimalSkinInitializeSystem(GameWorld& game, const economy::LevelsService& levels)
        : _game(game), _levels(levels), _buildings(game.Select(All<BuildingConfig, BuildingDefinition>())) {
        changes.Watch(game.Select(All<Opened, BuildingDefinition>()));
        changes.Watch(game.Select<Manager>());
        changes.Watch(game.Select<Automation>());
    }

private:
    bool Filter(Entity entity) const override {
        const auto* manager = entity.Try<ManagerDefinition>();
        return entity.Has<BuildingConfig>() ||
               (manager && (manager->model->resourceType == definitions::BuildingResourceType::Barn ||
                            manager->model->resourceType == definitions::BuildingResourceType::Train));
    }
    void React(std::span<const Entity>) override {
        for (const Entity building : _buildings) {
            if (HasAnimalCard(building.Get<BuildingDefinition>().model->resourceType)) {
                building.Set<AvailableChangeAnimalSkin>(true);
            }
        }
    }

    bool HasAnimalCard(definitions::BuildingResourceType goods) const {
        return std::ranges::any_of(GetManagerEntities(_game, goods, _levels.LevelType()), [](Entity manager) {
            return manager.Get<ManagerDefinition>().model->cardType == definitions::ManagerCardType::Animal &&
                   manager.Get<Manager>().level > 0;
        });
    }

    GameWorld& _game;
    const economy::LevelsService& _levels;
    Group& _buildings;
};

// Turns the train or the cart golden while an event lets this kind of building earn more.
class GameEventFxSystem : public ReactiveSystem {
public:
    GameEventFxSystem(GameWorld& game, GameEventFX& effect, BuildingTypeEnum type)
        : _game(game), _effect(effect), _type(type) {
        changes.Watch(game.Select<BuildingProductionIncreaseEvent>(), On::Both);
    }

private:
    void React(std::span<const Entity>) override {
        const auto* event = _game.Try<BuildingProductionIncreaseEvent>();
        if (_effect) {
            _effect->SetGoldView(event && event->buildingTypeAffected == _type);
        }
    }

    GameWorld& _game;
    const Ref<GameEventFX> _effect;
    const BuildingTypeEnum _type;
};

// The golden train.
class TrainGameEventFxSystem final : public GameEventFxSystem {
public:
    TrainGameEventFxSystem(GameWorld& game, ValleyScene& valley)
        : GameEventFxSystem(game, valley.Train().Owner().Require<GameEventFX>(), BuildingTypeEnum::Train) {}
};
// The golden cart.
class WagonGameEventFxSystem final : public GameEventFxSystem {
public:
    WagonGameEventFxSystem(GameWorld& game, ValleyScene& valley)
        : GameEventFxSystem(game, valley.Wagon().EventFx(), BuildingTypeEnum::Barn) {}
};

// Lets the animals move by themselves from time to time.
class RandomIdleAnimatorUpdateSystem final : public System {
public:
    explicit RandomIdleAnimatorUpdateSystem(VisualsWorld& visuals)
        : _resting(
              visuals.Select(All<SceneObject, world::RandomIdleAnimator>().None<NonSerializableTimer>())) {}

    void Execute() override {
        for (const Entity entity : _resting) {
            if (IsActive(entity)) {
                const float seconds =
                    entity.Get<world::RandomIdleAnimator>().animator->PlayRandomIdle(entity);
                if (seconds > 0) {
                    entity.Add<NonSerializableTimer>(seconds, seconds);
                }
            }
        }
    }

private:
    Group& _resting;
};

// Tells each farm once about its new level.
class VisualUpgradeSystem final : public System {
public:
    explicit VisualUpgradeSystem(VisualsWorld& visuals) : _upgrades(visuals.Select<UpgradeView>()) {}

    void Execute() override {
        for (const Entity entity : _upgrades) {
            UpgradeView upgrade = entity.Get<UpgradeView>();
            if (upgrade.visualLevel != upgrade.logicLevel ||
                upgrade.isBuildingPurchasedVisual != upgrade.isBuildingPurchased) {
                upgrade.visualLevel = upgrade.logicLevel;
                upgrade.isBuildingPurchasedVisual = upgrade.isBuildingPurchased;
                entity.Replace<UpgradeView>(upgrade);
                upgrade.view->SetBuildingData(upgrade.logicLevel, upgrade.isBuildingPurchased);
            }
        }
    }

private:
    Group& _upgrades;
};

}  // namespace scene

using namespace scene;

template<>
Type Describe<BuildingVisualUpgradeSystem>() {
    return Class<BuildingVisualUpgradeSystem>("Scene.BuildingVisualUpgradeSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<BuildingVisualProductionReadySystem>() {
    return Class<BuildingVisualProductionReadySystem>("Scene.BuildingVisualProductionReadySystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<BuildingVisualProductionAnimSystem>() {
    return Class<BuildingVisualProductionAnimSystem>("Scene.BuildingVisualProductionAnimSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<BuildingVisualAccumulatedRemovedSystem>() {
    return Class<BuildingVisualAccumulatedRemovedSystem>("Scene.BuildingVisualAccumulatedRemovedSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<TrainVisualProductionSystem>() {
    return Class<TrainVisualProductionSystem>("Scene.TrainVisualProductionSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<BuildingVisualProductionAccumulatedSystem>() {
    return Class<BuildingVisualProductionAccumulatedSystem>("Scene.BuildingVisualProductionAccumulatedSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<BuildingVisualAnimalUpgradeSystem>() {
    return Class<BuildingVisualAnimalUpgradeSystem>("Scene.BuildingVisualAnimalUpgradeSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<BuildingAvailableChangeAnimalSkinInitializeSystem>() {
    return Class<BuildingAvailableChangeAnimalSkinInitializeSystem>(
               "Scene.BuildingAvailableChangeAnimalSkinInitializeSystem")
        .Needs<GameWorld, economy::LevelsService>();
}
template<>
Type Describe<TrainGameEventFxSystem>() {
    return Class<TrainGameEventFxSystem>("Scene.TrainGameEventFxSystem").Needs<GameWorld, ValleyScene>();
}
template<>
Type Describe<WagonGameEventFxSystem>() {
    return Class<WagonGameEventFxSystem>("Scene.WagonGameEventFxSystem").Needs<GameWorld, ValleyScene>();
}
template<>
Type Describe<RandomIdleAnimatorUpdateSystem>() {
    return Class<RandomIdleAnimatorUpdateSystem>("Scene.RandomIdleAnimatorUpdateSystem")
        .Needs<VisualsWorld>();
}
template<>
Type Describe<VisualUpgradeSystem>() {
    return Class<VisualUpgradeSystem>("Scene.VisualUpgradeSystem").Needs<VisualsWorld>();
}
