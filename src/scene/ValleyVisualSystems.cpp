#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "scene/BuildingView.h"
#include "scene/BuildingsViewController.h"
#include "scene/FogOfWarView.h"
#include "scene/Fullness.h"
#include "scene/ProductionAccumulateView.h"
#include "scene/TilemapDynamicPropsView.h"
#include "scene/ValleyScene.h"
#include "scene/WagonView.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Visuals.h"

using namespace world;

// The cart on its road, and what opens with the buildings along it.
namespace scene {

namespace {

Vec2 PlaceOf(Entity building) {
    return building.Get<world::BuildingViewRef>().buildingView->Owner().WorldPosition();
}

}  // namespace

// Gives the cart its view, and lets the donkey walk while it is under way.
class WagonAnimationControlSystem final : public System {
public:
    WagonAnimationControlSystem(GameWorld& game, ValleyScene& valley, BuildingsViewController& controller)
        : _valley(valley),
          _controller(controller),
          _new(game.Select(All<Wagon, WorldPosition>().None<world::WagonViewRef>())),
          _wagons(game.Select(All<Wagon, world::WagonViewRef>())) {}

    void Execute() override {
        for (const Entity wagon : _new) {
            Attach(wagon);
        }
        for (const Entity wagon : _wagons) {
            DonkeyViewController& donkey = wagon.Get<world::WagonViewRef>().value->Donkey();
            donkey.SetMovingState(!wagon.Has<WagonReachedTarget>());
            if (wagon.Has<LoadWagonInProgress>()) {
                donkey.SetCollectingState(true);
            } else if (wagon.Has<UnloadWagonInProgress>()) {
                donkey.SetCollectingState(false);
            }
        }
    }

private:
    void Attach(Entity wagon) {
        WagonView& view = _valley.Wagon();
        view.Owner().SetActive(true);
        view.Owner().SetWorldPosition(wagon.Get<WorldPosition>().value);
        wagon.Add<Transform>(Ref<Object>(view.Owner()));
        wagon.Add<world::WagonProductionViewRef>(Ref<WagonProductionView>(view.ProductionView()));
        wagon.Add<AccumulateProductView>(Ref<ProductionAccumulateView>(view.AccumulateView()));
        wagon.Add<world::WagonViewRef>(Ref<WagonView>(view));
        _controller.OnVisualWagonSpawned(view);
    }

    ValleyScene& _valley;
    BuildingsViewController& _controller;
    Group& _new;
    Group& _wagons;
};

class WagonProgressBarRenderSystem final : public ReactiveSystem {
public:
    explicit WagonProgressBarRenderSystem(GameWorld& game) {
        changes.Watch(game.Select(All<world::WagonProductionViewRef, AccumulatedProduct, Wagon>()));
    }

private:
    bool Filter(Entity wagon) const override { return wagon.Has<AccumulatedProduct>(); }
    void React(std::span<const Entity> changed) override {
        for (const Entity wagon : changed) {
            const double load = wagon.Get<AccumulatedProduct>().value.ToDouble();
            wagon.Get<world::WagonProductionViewRef>().wagonProductionView->SetLoadingLimitProduction(
                Fullness(load, wagon.Get<Wagon>().resourcesLimit.ToDouble()));
        }
    }
};

class WagonVisualProductionAccumulatedSystem final : public ReactiveSystem {
public:
    WagonVisualProductionAccumulatedSystem(GameWorld& game, BuildingsViewController& controller)
        : _controller(controller) {
        changes.Watch(game.Select<world::WagonViewRef>());
        changes.Watch(game.Select<AccumulatedProduct>(), On::Both);
    }

private:
    bool Filter(Entity wagon) const override { return wagon.Has<world::WagonViewRef>(); }
    void React(std::span<const Entity> changed) override {
        for (const Entity wagon : changed) {
            _controller.UpdateWagonAccumulatedView(wagon);
        }
    }

    BuildingsViewController& _controller;
};

// Nothing grows near a building. The fog's edge follows the lowest open one, until all are open.
class VisualDynamicPropsRemoveSystem final : public System {
public:
    VisualDynamicPropsRemoveSystem(GameWorld& game, VisualsWorld& visuals, ValleyScene& valley)
        : _visuals(visuals),
          _valley(valley),
          _buildings(game.Select<world::BuildingViewRef>()),
          _opened(game.Select(All<world::BuildingViewRef, Opened>())) {}

    void Execute() override {
        ClearMeadow();
        MoveFog();
    }

private:
    void ClearMeadow() {
        const auto count = static_cast<int>(_buildings.Size());
        const RemovedPropsBuildingCount* known = _visuals.Try<RemovedPropsBuildingCount>();
        if (known && known->value == count) {
            return;
        }
        _visuals.Replace<RemovedPropsBuildingCount>(count);
        for (const Entity building : _buildings) {
            _valley.Meadow().CleanProps(PlaceOf(building));
        }
        // The place behind the last building keeps its plants.
        const std::vector<Ref<BuildingView>>& places = _valley.Buildings();
        for (std::size_t i = _buildings.Size() + 1;
             _valley.Meadow().SingleBuildingPropMode() && i < places.size(); ++i) {
            _valley.Meadow().CleanProps(places[i]->Owner().WorldPosition());
        }
    }

    void MoveFog() {
        const int count = static_cast<int>(_opened.Size());
        const PurchasedBuildingsCount* known = _visuals.Try<PurchasedBuildingsCount>();
        if (count == 0 || (known && known->value == count)) {
            return;
        }
        _visuals.Replace<PurchasedBuildingsCount>(count);
        if (_opened.Size() == _buildings.Size()) {
            _valley.Fog().Hide();
        } else {
            _valley.Fog().SetFogOfWarBuildingPos(Lowest());
        }
    }

    Vec2 Lowest() const {
        Vec2 lowest{0, std::numeric_limits<float>::max()};
        for (const Entity building : _opened) {
            const Vec2 place = PlaceOf(building);
            lowest = place.y < lowest.y ? place : lowest;
        }
        return lowest;
    }

    VisualsWorld& _visuals;
    ValleyScene& _valley;
    Group& _buildings;
    Group& _opened;
};

class VisualDynamicPropsBuiltRemoveSystem final : public System {
public:
    VisualDynamicPropsBuiltRemoveSystem(GameWorld& game, ValleyScene& valley)
        : _valley(valley),
          _new(game.Select(All<world::BuildingViewRef, Opened>().None<RemovedDynamicProps>())) {}

    void Execute() override {
        for (const Entity building : _new) {
            building.Set<RemovedDynamicProps>(true);
            _valley.Wild().CleanProps(PlaceOf(building));
        }
    }

private:
    ValleyScene& _valley;
    Group& _new;
};

}  // namespace scene

using namespace scene;

template<>
Type Describe<WagonAnimationControlSystem>() {
    return Class<WagonAnimationControlSystem>("Scene.WagonAnimationControlSystem")
        .Needs<GameWorld, ValleyScene, BuildingsViewController>();
}
template<>
Type Describe<WagonProgressBarRenderSystem>() {
    return Class<WagonProgressBarRenderSystem>("Scene.WagonProgressBarRenderSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonVisualProductionAccumulatedSystem>() {
    return Class<WagonVisualProductionAccumulatedSystem>("Scene.WagonVisualProductionAccumulatedSystem")
        .Needs<GameWorld, BuildingsViewController>();
}
template<>
Type Describe<VisualDynamicPropsRemoveSystem>() {
    return Class<VisualDynamicPropsRemoveSystem>("Scene.VisualDynamicPropsRemoveSystem")
        .Needs<GameWorld, VisualsWorld, ValleyScene>();
}
template<>
Type Describe<VisualDynamicPropsBuiltRemoveSystem>() {
    return Class<VisualDynamicPropsBuiltRemoveSystem>("Scene.VisualDynamicPropsBuiltRemoveSystem")
        .Needs<GameWorld, ValleyScene>();
}
