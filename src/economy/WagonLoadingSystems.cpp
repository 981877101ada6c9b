#include "economy/BuildingParamController.h"
#include "economy/Numbers.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/entity/System.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>

// What the cart does where it stops: it loads at a farm and unloads at its barn.
namespace economy {

using namespace world;

namespace {

void BeginTransfer(Entity wagon, Entity from, Entity to, float seconds, const BigInt& limit,
                   double collected) {
    wagon.Replace<Timer>(seconds, seconds);
    wagon.Replace<TransferAccumulatedResources>(from, to, Quotient(limit.ToDouble(), seconds), limit,
                                                collected);
}

void EndTimer(Entity wagon) {
    if (wagon.Has<Timer>()) {
        wagon.Remove<Timer>();
    }
}

}  // namespace

// The cart stops only where there are goods.
class WagonCheckActionSystem final : public System {
public:
    explicit WagonCheckActionSystem(GameWorld& game)
        : _game(game),
          _arrived(game.Select(All<Wagon, TargetBuildingNumber, WagonAttachedBuilding, WagonReachedTarget>()
                                   .None<Complete, LoadWagonInProgress, UnloadWagonInProgress>())) {}

    void Execute() override {
        for (const Entity wagon : _arrived) {
            const int number = wagon.Get<TargetBuildingNumber>().buildingNumber;
            const Entity building = GetBuildingEntity(_game, number);
            if (!building.Alive()) {
                LogOnce(LogLevel::Error, "Dont find building with building number " + std::to_string(number));
                wagon.Set<EndMoving>(false);
            } else if (number == wagon.Get<WagonAttachedBuilding>().buildingNumber) {
                Unload(wagon, building);
            } else if (!building.Has<Unique>() && StockOf(building) > 0) {
                Load(wagon, building);
            } else {
                wagon.Set<WagonRequireNextBuilding>(true);
            }
        }
    }

private:
    // Takes what still fits into the cart, and leaves the rest of the goods at the farm.
    static void Load(Entity wagon, Entity farm) {
        const Wagon cart = wagon.Get<Wagon>();
        wagon.Set<LoadWagonInProgress>(true);
        BeginTransfer(wagon, farm, wagon, std::max(cart.durationLoad, 0.f), cart.resourcesLimit,
                      StockOf(wagon).ToDouble());
    }

    static void Unload(Entity wagon, Entity barn) {
        wagon.Set<UnloadWagonInProgress>(true);
        if (const BigInt load = StockOf(wagon); load != 0) {
            const Wagon cart = wagon.Get<Wagon>();
            BeginTransfer(wagon, wagon, barn, cart.durationUnload, std::max(cart.resourcesLimit, load), 0);
        }
    }

    GameWorld& _game;
    Group& _arrived;
};

// After loading, the cart goes on to the next farm or home.
class WagonLoadCompleteSystem final : public System {
public:
    explicit WagonLoadCompleteSystem(GameWorld& game)
        : _loaded(game.Select(All<LoadWagonInProgress, Wagon>().None<TransferAccumulatedResources>())) {}

    void Execute() override {
        for (const Entity wagon : _loaded) {
            EndTimer(wagon);
            wagon.Set<LoadWagonInProgress>(false);
            wagon.Set<Complete>(true);
            wagon.Set<WagonRequireNextBuilding>(true);
        }
    }

private:
    Group& _loaded;
};

// The trip is over when all that was in the cart lies in the barn.
class WagonUnLoadCompleteSystem final : public System {
public:
    WagonUnLoadCompleteSystem(GameWorld& game, BuildingParamController& params)
        : _game(game),
          _params(params),
          _unloaded(game.Select(All<UnloadWagonInProgress, Wagon>().None<TransferAccumulatedResources>())) {}

    void Execute() override {
        for (const Entity wagon : _unloaded) {
            EndTimer(wagon);
            wagon.Set<UnloadWagonInProgress>(false);
            wagon.Set<Complete>(true);
            const Entity barn = GetBuildingEntity(_game, wagon.Get<WagonAttachedBuilding>().buildingNumber);
            if (barn.Alive()) {
                UnloadRest(wagon, barn);
                barn.Set<ProductReady>(true);
                barn.Set<ProductionInProgress>(false);
                _params.UpdateParamsConditional(barn);
            }
            wagon.Replace<AccumulatedProduct>(BigInt());
        }
    }

private:
    // Time may have run out before everything was moved. A negative delta of the cart is stock that the barn
    // has already received.
    static void UnloadRest(Entity wagon, Entity barn) {
        Increase<DeltaAccumulatedProduct>(barn, ValueOf<DeltaAccumulatedProduct>(wagon));
        Increase<AccumulatedProduct>(barn, StockOf(wagon));
        wagon.Replace<DeltaAccumulatedProduct>(0.);
    }

    GameWorld& _game;
    BuildingParamController& _params;
    Group& _unloaded;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<WagonCheckActionSystem>() {
    return Class<WagonCheckActionSystem>("Economy.WagonCheckActionSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonLoadCompleteSystem>() {
    return Class<WagonLoadCompleteSystem>("Economy.WagonLoadCompleteSystem").Needs<GameWorld>();
}
template<>
Type Describe<WagonUnLoadCompleteSystem>() {
    return Class<WagonUnLoadCompleteSystem>("Economy.WagonUnLoadCompleteSystem")
        .Needs<GameWorld, BuildingParamController>();
}
