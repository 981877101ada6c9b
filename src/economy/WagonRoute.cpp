#include "economy/WagonRoute.h"

#include "economy/Numbers.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>
#include <vector>

using namespace economy;
using namespace world;

namespace {

bool HasGoods(Entity building) { return StockOf(building) > 0 && !building.Has<Unique>(); }

int NumberOf(Entity building) { return building.Get<BuildingNumber>().value; }

}  // namespace

bool economy::AvailableStartWagon(GameWorld& game, int barnNumber) {
    for (int number = barnNumber + 1;; ++number) {
        const Entity building = GetBuildingEntity(game, number);
        if (!building.Alive()) {
            return false;
        }
        if (building.Has<Opened>() && HasGoods(building)) {
            return true;
        }
    }
}

bool economy::AvailableGoToNextBuilding(GameWorld& game, Entity next) {
    return HasGoods(next) ||
           std::ranges::any_of(game.Select(All<BuildingConfig, Opened, AccumulatedProduct>().None<Unique>()),
                               [next](Entity building) {
                                   return HasGoods(building) && NumberOf(building) >= NumberOf(next);
                               });
}

Entity economy::GetWagonOf(GameWorld& game, int barnNumber) {
    return FindBy(game.Select(All<Wagon, WagonAttachedBuilding>()), &WagonAttachedBuilding::buildingNumber,
                  barnNumber);
}

std::vector<Entity> economy::GetFarmsOnRoad(GameWorld& game) {
    std::vector<Entity> farms;
    for (const Entity farm : game.Select(All<BuildingNumber, BusinessBuilding, Opened>().None<Unique>())) {
        farms.push_back(farm);
    }
    std::ranges::sort(farms, {}, NumberOf);
    return farms;
}

float economy::GetWayTime(Entity wagon, Entity building) {
    return static_cast<float>(Quotient(ValueOf<WayFromBarn>(building), wagon.Get<Wagon>().speed));
}

TripEstimate economy::GetMaxTime(GameWorld& game, Entity wagon) {
    const Wagon& cart = wagon.Get<Wagon>();
    Entity farthest;
    BigInt load;
    for (const Entity farm : GetFarmsOnRoad(game)) {
        if (farthest.Alive() && load >= cart.resourcesLimit) {
            break;
        }
        load += StockOf(farm);
        farthest = farm;
    }
    const float loading = cart.durationLoad + cart.durationUnload;
    return farthest.Alive() ? TripEstimate{loading + 2 * GetWayTime(wagon, farthest), NumberOf(farthest)}
                            : TripEstimate{loading, 0};
}
