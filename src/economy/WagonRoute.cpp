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

TripEstimate economy::GetMaxTime(GameWorld& game, Entity wagon) {
    const Wagon& cart = wagon.Get<Wagon>();
    std::vector<Entity> farms;
    for (const Entity farm : game.Select(All<BuildingConfig, BusinessBuilding, Opened>())) {
        farms.push_back(farm);
    }
    std::ranges::sort(farms, {}, NumberOf);
    int count = 0;
    BigInt load;
    for (auto farm = farms.begin(); farm != farms.end() && (count == 0 || load < cart.resourcesLimit);
         ++farm) {
        load += StockOf(*farm);
        ++count;
    }
    const double way = Quotient(count * secondsPerStop * 2, cart.speed);
    return {static_cast<float>(cart.durationLoad + cart.durationUnload + way), count};
}
