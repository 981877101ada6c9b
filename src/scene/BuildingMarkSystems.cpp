#include "economy/IFinanceProcessor.h"
#include "economy/ManagerUpgrades.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "scene/BuildingManagerView.h"
#include "scene/BuildingView.h"
#include "scene/ProductionProgressFXView.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

#include <algorithm>

using namespace world;

// The controls around buildings: their marks for managers and events, and when they can be tapped.
namespace scene {

// Hides the manager buttons until the tutorial has introduced managers.
class ManagerOnBuildingAvailableShowSystem final : public ReactiveSystem {
public:
    explicit ManagerOnBuildingAvailableShowSystem(GameWorld& game)
        : _game(game), _buildings(game.Select<world::BuildingViewRef>()) {
        changes.Watch(game.Select<ManagerOnBuildingAvailableShow>(), On::Both);
        changes.Watch(_buildings);
    }

private:
    void React(std::span<const Entity>) override {
        for (const Entity building : _buildings) {
            building.Get<world::BuildingViewRef>().buildingView->ChangeVisibilityManager(
                _game.Has<ManagerOnBuildingAvailableShow>());
        }
    }

    GameWorld& _game;
    Group& _buildings;
};

// The mark on a building's manager button: somebody can be hired or promoted.
class BuildingManagerUpgradeMarkerSystem final : public ReactiveSystem {
public:
    BuildingManagerUpgradeMarkerSystem(GameWorld& game, economy::IFinanceProcessor& finance)
        : _game(game),
          _finance(finance),
          _buildings(game.Select(All<world::BuildingViewRef, AutomationManager>())) {
        changes.Watch(_buildings);
        changes.Watch(game.Select<SoftCurrency>());
        changes.Watch(game.Select(Any<PieCurrency, ThematicEventPieCurrency>()));
        changes.Watch(game.Select<CountCards>());
        changes.Watch(game.Select<Opened>());
        changes.Watch(game.Select<Automation>(), On::Both);
    }

private:
    void React(std::span<const Entity>) override {
        for (const Entity building : _buildings) {
            building.Get<world::BuildingViewRef>().buildingView->SetNotifierMarker(
                economy::GetNotifierState(_game, _finance, building));
        }
    }

    GameWorld& _game;
    economy::IFinanceProcessor& _finance;
    Group& _buildings;
};

// Shows a hired manager at the building: on its round button, or in the yard itself.
class BuildingAutomationRenderSystem final : public ReactiveSystem {
public:
    explicit BuildingAutomationRenderSystem(GameWorld& game) {
        changes.Watch(game.Select(All<world::BuildingViewRef, Automation>()), On::Both);
    }

private:
    bool Filter(Entity building) const override { return building.Has<world::BuildingViewRef>(); }
    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            building.Get<world::BuildingViewRef>().buildingView->SetAutomationPurchased(
                building.Has<Automation>());
        }
    }
};

// The gear behind the gauge turns while an event lets buildings of this kind work faster, and is golden where
// a farm earns more.
class BuildingDurationConstFxSystem final : public ReactiveSystem {
public:
    explicit BuildingDurationConstFxSystem(GameWorld& game)
        : _game(game),
          _buildings(game.Select<world::BuildingViewRef>()),
          _boosts(game.Select<ConcreteBuildingProductionIncreaseEvent>()) {
        changes.Watch(game.Select<BuildingDurationMultiplierEvent>(), On::Both);
        changes.Watch(_boosts, On::Both);
        changes.Watch(_buildings);
    }

private:
    void React(std::span<const Entity>) override {
        const auto* event = _game.Try<BuildingDurationMultiplierEvent>();
        for (const Entity building : _buildings) {
            const BuildingView& view = *building.Get<world::BuildingViewRef>().buildingView;
            const bool isBoosted = std::ranges::any_of(_boosts, [&view](Entity boost) {
                return boost.Get<ConcreteBuildingProductionIncreaseEvent>().buildingNumber ==
                       view.BuildingNumber();
            });
            const bool isFaster =
                event && event->buildingTypeAffected == definitions::GetBuildingType(view.BuildingNumber());
            view.ProductionProgressFx().SetGameEventAnimation(isBoosted || isFaster, isBoosted);
        }
    }

    GameWorld& _game;
    Group& _buildings;
    Group& _boosts;
};

// Manager buttons ignore taps while the valley moves: the finger that drags it may come to rest on one.
class DisableClickOn3DObjectsSystem final : public ReactiveSystem {
public:
    explicit DisableClickOn3DObjectsSystem(GameWorld& game)
        : _game(game), _buildings(game.Select<world::BuildingViewRef>()) {
        changes.Watch(game.Select<DisableClickOn3DObjects>(), On::Both);
    }

private:
    void React(std::span<const Entity>) override {
        for (const Entity building : _buildings) {
            building.Get<world::BuildingViewRef>().buildingView->ManagerView().SetTappable(
                !_game.Has<DisableClickOn3DObjects>());
        }
    }

    GameWorld& _game;
    Group& _buildings;
};

}  // namespace scene

using namespace scene;

template<>
Type Describe<ManagerOnBuildingAvailableShowSystem>() {
    return Class<ManagerOnBuildingAvailableShowSystem>("Scene.ManagerOnBuildingAvailableShowSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingManagerUpgradeMarkerSystem>() {
    return Class<BuildingManagerUpgradeMarkerSystem>("Scene.BuildingManagerUpgradeMarkerSystem")
        .Needs<GameWorld, economy::IFinanceProcessor>();
}
template<>
Type Describe<BuildingDurationConstFxSystem>() {
    return Class<BuildingDurationConstFxSystem>("Scene.BuildingDurationConstFxSystem").Needs<GameWorld>();
}

template<>
Type Describe<BuildingAutomationRenderSystem>() {
    return Class<BuildingAutomationRenderSystem>("Scene.BuildingAutomationRenderSystem").Needs<GameWorld>();
}

template<>
Type Describe<DisableClickOn3DObjectsSystem>() {
    return Class<DisableClickOn3DObjectsSystem>("Scene.DisableClickOn3DObjectsSystem").Needs<GameWorld>();
}
