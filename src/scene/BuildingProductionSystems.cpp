#include "definitions/GlobalConstants.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "engine/stage/Image.h"
#include "engine/stage/Object.h"
#include "foundation/ScientificNotation.h"
#include "scene/BuildingView.h"
#include "scene/ProductionAccumulateView.h"
#include "scene/ProductionProgressView.h"
#include "shell/DefinitionsHolder.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

using namespace world;

// The gauges of buildings and the counters of their goods.
namespace scene {

// The number at the gauge: how much milk or other goods a building makes or moves in one round.
template<class Production, class F>
class ProductionLabels : public ReactiveSystem {
public:
    ProductionLabels(GameWorld& game, F amount) : _amount(amount) {
        changes.Watch(game.Select(All<ProductionView, Production>()));
    }

private:
    bool Filter(Entity building) const override {
        return building.Has<ProductionView>() && building.Has<Production>();
    }
    void React(std::span<const Entity> changed) override {
        for (const Entity building : changed) {
            building.Get<ProductionView>().view->SetResourceProduction(
                foundation::ToShortString(_amount(building.Get<Production>())));
        }
    }

    const F _amount;
};

constexpr auto incomeOf = [](const ProductionConfig& farm) { return farm.incomePerIteration; };
constexpr auto productionOf = [](const auto& building) { return building.production; };

class BuildingProductionViewRenderSystem final
    : public ProductionLabels<ProductionConfig, decltype(incomeOf)> {
public:
    explicit BuildingProductionViewRenderSystem(GameWorld& game) : ProductionLabels(game, incomeOf) {}
};
class BuildingProductionTrainViewRenderSystem final
    : public ProductionLabels<TrainBuilding, decltype(productionOf)> {
public:
    explicit BuildingProductionTrainViewRenderSystem(GameWorld& game)
        : ProductionLabels(game, productionOf) {}
};
class BuildingProductionBarnViewRenderSystem final
    : public ProductionLabels<BarnBuilding, decltype(productionOf)> {
public:
    explicit BuildingProductionBarnViewRenderSystem(GameWorld& game) : ProductionLabels(game, productionOf) {}
};

// The gauge, a progress ring, fills while goods are made, and stays empty during the pause before that. It
// stays full if the cart comes back a moment later than expected.
class BuildingProductionRenderSystem final : public System {
public:
    explicit BuildingProductionRenderSystem(GameWorld& game) : _buildings(game.Select<ProductionView>()) {}

    void Execute() override {
        for (const Entity building : _buildings) {
            ProductionProgressView& view = *building.Get<ProductionView>().view;
            const Timer* timer = building.Try<Timer>();
            if (building.Has<ProductReady>()) {
                view.SetProductionReadyState(true);
            } else if (building.Has<PrecycleInProgress>() ||
                       !(timer || building.Has<ProductionInProgress>())) {
                view.SetProductionReadyState(false);
            } else if (timer) {
                view.SetProgressProduction(1 - timer->current / timer->max);
            }
        }
    }

private:
    Group& _buildings;
};

// A tap on a house counts as a tap on its gauge. The house is no button itself, so that the valley can be
// dragged there.
class TapOnHouseSystem final : public ReactiveSystem {
public:
    TapOnHouseSystem(GameWorld& game, InputWorld& input)
        : _buildings(game.Select(All<ProductionView, BuildingViewRef>())) {
        changes.Watch(input.Select<TapOnGame>());
    }

private:
    void React(std::span<const Entity> taps) override {
        const Vec2 place = taps.front().Get<TapOnGame>().value;
        for (const Entity building : _buildings) {
            const Image* const house = building.Get<BuildingViewRef>().buildingView->MainBuildingView();
            if (house && house->Owner().ActiveInHierarchy() &&
                Bounds(house->Owner().ToRoot(), house->Owner().Bounds()).Contains(place)) {
                building.Get<ProductionView>().view->Tap();
                return;
            }
        }
    }

    Group& _buildings;
};

// The label on the sign beside a farm or the barn: the amount of milk or other goods that wait there for the
// cart or the train. The cart has one, too.
class AccumulateProductRenderSystem final : public ReactiveSystem {
public:
    AccumulateProductRenderSystem(GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _definitions(definitions) {
        changes.Watch(game.Select<AccumulatedProduct>());
        changes.Watch(game.Select<AccumulateProductView>());
    }

private:
    bool Filter(Entity holder) const override { return holder.Has<AccumulateProductView>(); }
    void React(std::span<const Entity> changed) override {
        const bool hidesZero = _definitions.Get<definitions::GlobalConstants>().hideZeroResourceValue;
        for (const Entity holder : changed) {
            const BigInt amount = StockOf(holder);
            holder.Get<AccumulateProductView>().view->SetAccumulatedResources(
                amount <= BigInt() && hidesZero ? "" : foundation::ToShortString(amount));
        }
    }

    const shell::DefinitionsHolder& _definitions;
};

}  // namespace scene

using namespace scene;

template<>
Type Describe<BuildingProductionViewRenderSystem>() {
    return Class<BuildingProductionViewRenderSystem>("Scene.BuildingProductionViewRenderSystem")
        .Needs<GameWorld>();
}

template<>
Type Describe<BuildingProductionTrainViewRenderSystem>() {
    return Class<BuildingProductionTrainViewRenderSystem>("Scene.BuildingProductionTrainViewRenderSystem")
        .Needs<GameWorld>();
}

template<>
Type Describe<BuildingProductionBarnViewRenderSystem>() {
    return Class<BuildingProductionBarnViewRenderSystem>("Scene.BuildingProductionBarnViewRenderSystem")
        .Needs<GameWorld>();
}

template<>
Type Describe<BuildingProductionRenderSystem>() {
    return Class<BuildingProductionRenderSystem>("Scene.BuildingProductionRenderSystem").Needs<GameWorld>();
}

template<>
Type Describe<TapOnHouseSystem>() {
    return Class<TapOnHouseSystem>("Scene.TapOnHouseSystem").Needs<GameWorld, InputWorld>();
}

template<>
Type Describe<AccumulateProductRenderSystem>() {
    return Class<AccumulateProductRenderSystem>("Scene.AccumulateProductRenderSystem")
        .Needs<GameWorld, shell::DefinitionsHolder>();
}
