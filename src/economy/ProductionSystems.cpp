#include "economy/BuildingParamController.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Production.h"
#include "world/Queries.h"

// A farm's cycle: it is asked for its goods, a few seconds go by, then the goods are there and the farm waits
// for the next cycle.
namespace economy {

using namespace world;

// Where a manager was hired, production goes on by itself, without a tap.
class BuildingProductionAutomationSystem final : public System {
public:
    explicit BuildingProductionAutomationSystem(GameWorld& game)
        : _automated(game.Select(All<BuildingConfig, Automation>().None<RequireGetProduct>())) {}

    void Execute() override {
        for (const Entity building : _automated) {
            if (building.Has<ProductReady>() || !building.Has<ProductionInProgress>()) {
                building.Set<RequireGetProduct>(true);
            }
        }
    }

private:
    Group& _automated;
};

// A cycle whose length has changed keeps the time that it has already run.
class UpdateCycleBusinessProductionSystem final : public System {
public:
    explicit UpdateCycleBusinessProductionSystem(GameWorld& game)
        : _running(game.Select(All<Timer, BusinessBuilding, ProductionConfig>().None<PrecycleInProgress>())) {
    }

    void Execute() override {
        for (const Entity farm : _running) {
            const Timer timer = farm.Get<Timer>();
            const float duration = farm.Get<ProductionConfig>().duration;
            if (timer.max != duration) {
                farm.Replace<Timer>(duration - (timer.max - timer.current), duration);
            }
        }
    }

private:
    Group& _running;
};

// A building that does nothing yet waits for a tap or for its manager.
class BuildingProductionDefaultStateSystem final : public System {
public:
    explicit BuildingProductionDefaultStateSystem(GameWorld& game)
        : _idle(game.Select(
              All<BuildingConfig>().None<Timer, ProductReady, ProductionInProgress, PrecycleInProgress>())) {}

    void Execute() override {
        for (const Entity building : _idle) {
            building.Set<ProductReady>(true);
        }
    }

private:
    Group& _idle;
};

// A farm's goods lie ready as soon as its pause is over.
class BuildingPrecycleCompleteSystem final : public System {
public:
    BuildingPrecycleCompleteSystem(GameWorld& game, BuildingParamController& params)
        : _params(params), _over(game.Select(All<PrecycleInProgress, ProductionConfig>().None<Timer>())) {}

    void Execute() override {
        for (const Entity farm : _over) {
            const ProductionConfig config = farm.Get<ProductionConfig>();
            Increase<AccumulatedProduct>(farm, config.incomePerIteration);
            farm.Replace<Timer>(config.duration, config.duration);
            farm.Set<PrecycleInProgress>(false);
            farm.Set<ProductionInProgress>(true);
            _params.UpdateParamsConditional(farm);
        }
    }

private:
    BuildingParamController& _params;
    Group& _over;
};

// When its cycle is over, a farm waits for the next tap or for its manager.
class BuildingProductionReadySystem final : public System {
public:
    explicit BuildingProductionReadySystem(GameWorld& game)
        : _over(game.Select(All<ProductionInProgress, ProductionConfig>().None<Timer>())) {}

    void Execute() override {
        for (const Entity farm : _over) {
            farm.Set<ProductReady>(true);
            farm.Set<ProductionInProgress>(false);
            farm.Set<PrecycleInProgress>(false);
        }
    }

private:
    Group& _over;
};

// A tap on a farm, or its manager, starts the next cycle.
class BuildingProductionRequireGetSystem final : public System {
public:
    explicit BuildingProductionRequireGetSystem(GameWorld& game)
        : _asked(game.Select(All<RequireGetProduct, BuildingConfig, ProductionConfig>())) {}

    void Execute() override {
        for (const Entity farm : _asked) {
            if (!farm.Has<ProductionInProgress>() && !farm.Has<PrecycleInProgress>()) {
                const float pause = farm.Get<ProductionConfig>().pause;
                farm.Replace<Timer>(pause, pause);
                farm.Set<PrecycleInProgress>(true);
                farm.Set<ProductReady>(false);
            }
            farm.Set<RequireGetProduct>(false);
        }
    }

private:
    Group& _asked;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<BuildingProductionAutomationSystem>() {
    return Class<BuildingProductionAutomationSystem>("Economy.BuildingProductionAutomationSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<UpdateCycleBusinessProductionSystem>() {
    return Class<UpdateCycleBusinessProductionSystem>("Economy.UpdateCycleBusinessProductionSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingProductionDefaultStateSystem>() {
    return Class<BuildingProductionDefaultStateSystem>("Economy.BuildingProductionDefaultStateSystem")
        .Needs<GameWorld>();
}
template<>
Type Describe<BuildingPrecycleCompleteSystem>() {
    return Class<BuildingPrecycleCompleteSystem>("Economy.BuildingPrecycleCompleteSystem")
        .Needs<GameWorld, BuildingParamController>();
}
template<>
Type Describe<BuildingProductionReadySystem>() {
    return Class<BuildingProductionReadySystem>("Economy.BuildingProductionReadySystem").Needs<GameWorld>();
}
template<>
Type Describe<BuildingProductionRequireGetSystem>() {
    return Class<BuildingProductionRequireGetSystem>("Economy.BuildingProductionRequireGetSystem")
        .Needs<GameWorld>();
}
