#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "scene/BuildingsViewController.h"
#include "scene/Fullness.h"
#include "scene/ProductionAccumulateView.h"
#include "scene/ValleyScene.h"
#include "scene/WagonView.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Visuals.h"

using namespace world;

// The cart on its road, as the player sees it.
namespace scene {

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

// Tells the bar above the cart how full the cart is.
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

// Tells the cart how large a load to show.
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
