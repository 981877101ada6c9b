#include "definitions/Rewards.h"
#include "economy/BuildingParamController.h"
#include "economy/ChainRates.h"
#include "economy/IFinanceProcessor.h"
#include "economy/Numbers.h"
#include "economy/Places.h"
#include "economy/WagonRoute.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "engine/entity/System.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>

// The barn sends the cart out, the train turns the barn's goods into coins.
namespace economy {

using namespace world;
using definitions::BigSoftCurrencyReward;

namespace {

constexpr float leastLoading = 1;  // seconds that the train stands, however little it loads
constexpr float passesAtBarn = 6;  // that the cart spends there besides unloading

// How many coins fly into the counter when the train has sold its goods, whatever they are worth.
constexpr int fewestCoins = 5;
constexpr int mostCoins = 29;

// From the train's departure until its goods are paid for: a little longer on a long trip.
float SecondsToPayment(float trip) { return trip / 14 * 1.5f + 2.5f; }

}  // namespace

// Sends the cart off when the barn is asked for goods, but not before a farm has some.
class BarnBuildingRequireGetSystem final : public System {
public:
    explicit BarnBuildingRequireGetSystem(GameWorld& game)
        : _game(game),
          _asked(game.Select(All<RequireGetProduct, BuildingConfig, BuildingNumber, BarnBuilding>()
                                 .None<ProductionConfig>())) {}

    // Without a cart or goods the request waits.
    void Execute() override {
        for (const Entity barn : _asked) {
            const bool busy = barn.Has<ProductionInProgress>();
            if (busy || barn.Has<Timer>()) {
                barn.Set<RequireGetProduct>(false);
            }
            const int number = barn.Get<BuildingNumber>().value;
            const Entity wagon = GetWagonOf(_game, number);
            if (!busy && wagon.Alive() && AvailableStartWagon(_game, number)) {
                Start(barn, wagon);
            }
        }
    }

private:
    void Start(Entity barn, Entity wagon) {
        const TripEstimate trip = GetMaxTime(_game, wagon);
        barn.Replace<Timer>(trip.time, trip.time);
        barn.Replace<BarnTimerMeta>(trip.farthest, false, wagon);
        barn.Set<BarnTimerRequireUpdate>(false);
        barn.Set<RequireGetProduct>(false);
        barn.Set<ProductReady>(false);
        barn.Set<ProductionInProgress>(true);
    }

    GameWorld& _game;
    Group& _asked;
};

// Loads the train and lets it leave. It waits while the barn is empty.
class TrainBuildingRequireGetSystem final : public System {
public:
    TrainBuildingRequireGetSystem(Lifetime& life, GameWorld& game, BuildingParamController& params)
        : _game(game),
          _params(params),
          _asked(
              game.Select(All<RequireGetProduct, BuildingConfig, TrainBuilding>().None<ProductionConfig>())) {
        game.Select(All<TransferAccumulatedResources, Timer>())
            .removed.Subscribe(life, [this](const Change& change) { TransferChanged(change); });
    }

    void Execute() override {
        for (const Entity train : _asked) {
            const bool busy = train.Has<ProductionInProgress>();
            if (busy || train.Has<Timer>()) {
                train.Set<RequireGetProduct>(false);
            }
            const Entity barn = GetBuildingEntity(_game, definitions::BuildingResourceType::Barn);
            if (!busy && (StockOf(train) > 0 || StockOf(barn) > 0)) {
                Start(train, barn);
            }
        }
    }

private:
    void Start(Entity train, Entity barn) {
        train.Set<RequireGetProduct>(false);
        const float loading = TrainLoadingTime(train);
        const double production = train.Get<TrainBuilding>().production;
        if (barn.Alive()) {
            const Entity transfer = _game.Create();
            transfer.Add<TransferAccumulatedResources>(barn, train, Quotient(production, loading),
                                                       ToBigInteger(production), 0.);
            transfer.Add<Timer>(loading, loading);
        }
        _params.UpdateParamsConditional(train);
        const float trip = TrainTripTime(train);
        train.Replace<Timer>(trip, trip);
        train.Set<ProductionInProgress>(true);
        train.Set<ProductReady>(false);
        train.Set<TrainStartAnimation>(false);
    }

    // When the train is loaded it leaves, and pays out on its way. It stands for a moment even if there was
    // next to nothing to load.
    void TransferChanged(const Change& change) {
        const auto* transfer = change.entity.Try<TransferAccumulatedResources>();
        const Entity train = transfer ? transfer->toEntity : Entity();
        const auto* loading = change.Before<Timer>();
        if (change.entity.Has<Timer>() || !loading || !train.Has<TrainBuilding>()) {
            return;
        }
        After(leastLoading - (loading->max - loading->current),
              [train] { train.Set<TrainStartAnimation>(true); });
        After(SecondsToPayment(TrainTripTime(train)),
              [train] { train.Set<RequireCollectAccumulatedToUser>(true); });
    }

    template<class F>
    void After(float seconds, F then) {
        const Entity delayed = _game.Create();
        delayed.Add<Action>(std::move(then));
        delayed.Add<NonSerializableTimer>(seconds, seconds);
    }

    GameWorld& _game;
    BuildingParamController& _params;
    Group& _asked;
};

// The train is back and can be loaded again.
class TrainProductionReadySystem final : public System {
public:
    TrainProductionReadySystem(GameWorld& game, BuildingParamController& params)
        : _params(params), _back(game.Select(All<ProductionInProgress, TrainBuilding>().None<Timer>())) {}

    void Execute() override {
        for (const Entity train : _back) {
            train.Set<ProductReady>(true);
            train.Set<ProductionInProgress>(false);
            _params.UpdateParamsConditional(train);
        }
    }

private:
    BuildingParamController& _params;
    Group& _back;
};

// Pays the player the coins that a train brings.
class RequireCollectAccumulatedProductSystem final : public System {
public:
    RequireCollectAccumulatedProductSystem(GameWorld& game, IFinanceProcessor& finance, const Places& places,
                                           IRandom& random)
        : _finance(finance),
          _places(places),
          _random(random),
          _paying(game.Select(All<RequireCollectAccumulatedToUser, AccumulatedProduct>())) {}

    void Execute() override {
        for (const Entity train : _paying) {
            train.Set<RequireCollectAccumulatedToUser>(false);
            const BigInt stock = StockOf(train);
            if (stock > 0) {
                train.Replace<AccumulatedProduct>(BigInt());
                _finance.Process(std::make_shared<BigSoftCurrencyReward>(stock),
                                 definitions::RewardViewOptions::DisableNotify);
                train.Replace<CurrencyRewardFX>(_random.Int(fewestCoins, mostCoins),
                                                _places.MoneyPlaceOf(train.Get<BuildingNumber>().value));
            }
        }
    }

private:
    IFinanceProcessor& _finance;
    const Places& _places;
    IRandom& _random;
    Group& _paying;
};

// Goods that were in the train when the player left are paid for when they return.
class TrainForceCollectSystem final : public System {
public:
    TrainForceCollectSystem(GameWorld& game, IFinanceProcessor& finance)
        : _finance(finance), _holders(game.Select(All<AccumulatedProduct, BuildingDefinition>())) {}

    void Initialise() override {
        for (const Entity train : _holders) {
            if (train.Get<BuildingDefinition>().model->resourceType ==
                definitions::BuildingResourceType::Train) {
                const BigInt stock = StockOf(train);
                train.Remove<AccumulatedProduct>();
                if (stock > 0) {
                    _finance.Process(std::make_shared<BigSoftCurrencyReward>(stock));
                }
            }
        }
    }

private:
    IFinanceProcessor& _finance;
    Group& _holders;
};

// The barn's progress bar follows the cart: it is corrected when the cart goes further than expected, and
// when the cart turns back. The progress already shown stays.
class BarnTimerCheckWagonSystem final : public ReactiveSystem {
public:
    explicit BarnTimerCheckWagonSystem(GameWorld& game) : _barns(game.Select(All<BarnTimerMeta, Timer>())) {
        changes.Watch(game.Select(All<Wagon, TargetBuildingNumber, WagonAttachedBuilding>()));
    }

private:
    bool Filter(Entity wagon) const override {
        return wagon.Has<TargetBuildingNumber>() && wagon.Has<WagonAttachedBuilding>();
    }
    void React(std::span<const Entity> wagons) override {
        for (const Entity wagon : wagons) {
            const int target = wagon.Get<TargetBuildingNumber>().buildingNumber;
            for (const Entity barn : _barns) {
                const BarnTimerMeta& trip = barn.Get<BarnTimerMeta>();
                if (trip.wagonEntity == wagon &&
                    (trip.farthest < target || target == wagon.Get<WagonAttachedBuilding>().buildingNumber)) {
                    barn.Set<BarnTimerRequireUpdate>(true);
                }
            }
        }
    }

    Group& _barns;
};

// How much longer the cart's trip will take, for the barn's progress bar.
class BarnTimerUpdateSystem final : public System {
public:
    explicit BarnTimerUpdateSystem(GameWorld& game)
        : _game(game), _barns(game.Select(All<BarnTimerRequireUpdate, BarnTimerMeta>())) {}

    void Execute() override {
        for (const Entity barn : _barns) {
            barn.Set<BarnTimerRequireUpdate>(false);
            const BarnTimerMeta trip = barn.Get<BarnTimerMeta>();
            if (trip.isGoBack || !trip.wagonEntity.Has<TargetBuildingNumber>() || !barn.Has<Timer>()) {
                continue;
            }
            const int target = trip.wagonEntity.Get<TargetBuildingNumber>().buildingNumber;
            const bool back = target == trip.wagonEntity.Get<WagonAttachedBuilding>().buildingNumber;
            const float left =
                back ? TimeToGoBack(trip.wagonEntity) : TimeWithMoreBuildings(trip.wagonEntity, target);
            barn.Replace<BarnTimerMeta>(std::max(target, trip.farthest), back, trip.wagonEntity);
            const Timer shown = barn.Get<Timer>();
            barn.Replace<Timer>(left, static_cast<float>(Quotient(shown.max * left, shown.current)));
        }
    }

private:
    // How much of the cart is full.
    static float LoadOf(Entity wagon) {
        const BigInt& limit = wagon.Get<Wagon>().resourcesLimit;
        return static_cast<float>(Quotient(StockOf(wagon).ToDouble(), limit.ToDouble()));
    }
    float WayTime(Entity wagon, int building) const {
        return GetWayTime(wagon, GetBuildingEntity(_game, building));
    }
    float TimeToGoBack(Entity wagon) const {
        const int from = wagon.Get<WagonMaxReachedBuilding>().buildingNumber;
        return WayTime(wagon, from) + LoadOf(wagon) * wagon.Get<Wagon>().durationUnload +
               passesAtBarn * _game.Get<Tick>().deltaTime;
    }
    float TimeWithMoreBuildings(Entity wagon, int target) const {
        const Wagon& cart = wagon.Get<Wagon>();
        const float way = 2 * WayTime(wagon, target) - WayTime(wagon, target - 1);
        return way + (1 - LoadOf(wagon)) * cart.durationLoad + cart.durationUnload;
    }

    GameWorld& _game;
    Group& _barns;
};

}  // namespace economy

using namespace economy;

template<>
Type Describe<BarnBuildingRequireGetSystem>() {
    return Class<BarnBuildingRequireGetSystem>("Economy.BarnBuildingRequireGetSystem").Needs<GameWorld>();
}
template<>
Type Describe<TrainBuildingRequireGetSystem>() {
    return Class<TrainBuildingRequireGetSystem>("Economy.TrainBuildingRequireGetSystem")
        .Needs<Lifetime, GameWorld, BuildingParamController>();
}
template<>
Type Describe<TrainProductionReadySystem>() {
    return Class<TrainProductionReadySystem>("Economy.TrainProductionReadySystem")
        .Needs<GameWorld, BuildingParamController>();
}
template<>
Type Describe<RequireCollectAccumulatedProductSystem>() {
    return Class<RequireCollectAccumulatedProductSystem>("Economy.RequireCollectAccumulatedProductSystem")
        .Needs<GameWorld, IFinanceProcessor, Places, IRandom>();
}
template<>
Type Describe<TrainForceCollectSystem>() {
    return Class<TrainForceCollectSystem>("Economy.TrainForceCollectSystem")
        .Needs<GameWorld, IFinanceProcessor>();
}
template<>
Type Describe<BarnTimerCheckWagonSystem>() {
    return Class<BarnTimerCheckWagonSystem>("Economy.BarnTimerCheckWagonSystem").Needs<GameWorld>();
}
template<>
Type Describe<BarnTimerUpdateSystem>() {
    return Class<BarnTimerUpdateSystem>("Economy.BarnTimerUpdateSystem").Needs<GameWorld>();
}
