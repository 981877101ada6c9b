#include "economy/ChainRates.h"

#include "economy/Numbers.h"
#include "economy/WagonRoute.h"
#include "world/Buildings.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>
#include <vector>

using namespace economy;
using namespace world;

namespace {

using Factor = Callback<double(Entity building)>;

constexpr float shortestStay = 5;  // the shortest time that a loaded train is away, in seconds

// A full cart turns back, so the last farms count only while those before them don't fill it.
double BarnRate(const std::vector<Entity>& farms, Entity barn, Entity wagon, const Factor& factor) {
    const Wagon& cart = wagon.Get<Wagon>();
    const double load = cart.resourcesLimit.ToDouble() * factor(barn);
    double best = 0;
    double goods = 0;
    for (const Entity farm : farms) {
        goods += FarmRate(farm) * factor(farm);
        const double round = cart.durationLoad + cart.durationUnload + 2 * GetWayTime(wagon, farm);
        const double full = Quotient(load, round);
        best = std::max(best, farm == farms.back() ? full : std::min(full, goods));
    }
    return best;
}

double TrainRate(Entity train) {
    return Quotient(train.Get<TrainBuilding>().production, TrainTripTime(train));
}

}  // namespace

double ChainRates::Slowest() const { return std::min({farms, barn, train}); }

double economy::FarmRate(Entity farm) {
    const ProductionConfig& cycle = farm.Get<ProductionConfig>();
    return Quotient(cycle.incomePerIteration.ToDouble(), cycle.pause + cycle.duration);
}

float economy::TrainLoadingTime(Entity train) {
    const auto* model =
        dynamic_cast<const definitions::TrainBuildingModel*>(train.Get<BuildingDefinition>().model);
    return (model ? model->transferCurrencyTime : 0) * ValueOf<TrainLoadingSpeedIncrease>(train, 1);
}

float economy::TrainTripTime(Entity train) {
    return std::max(
        TrainLoadingTime(train) + shortestStay,
        train.Get<BuildingDefinition>().model->incomeProductionTime * ValueOf<TrainSpeedIncrease>(train, 1));
}

ChainRates economy::RatesOf(GameWorld& game) {
    return RatesOf(game, [](Entity) { return 1; });
}

ChainRates economy::RatesOf(GameWorld& game, const Factor& factor) {
    const Group& trains = game.Select(All<TrainBuilding, BuildingDefinition, Opened>());
    const Group& barns = game.Select(All<BarnBuilding, BuildingNumber, Opened>());
    const std::vector<Entity> farms = GetFarmsOnRoad(game);
    const Entity wagon =
        barns.Empty() ? Entity() : GetWagonOf(game, barns.First().Get<BuildingNumber>().value);
    if (farms.empty() || trains.Empty() || !wagon.Alive()) {
        return {};
    }
    ChainRates rates{.barn = BarnRate(farms, barns.First(), wagon, factor),
                     .train = TrainRate(trains.First()) * factor(trains.First())};
    for (const Entity farm : farms) {
        rates.farms += FarmRate(farm) * factor(farm);
    }
    return rates;
}
