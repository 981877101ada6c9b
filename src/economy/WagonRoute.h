#pragma once

#include "engine/entity/Entity.h"

#include <vector>

namespace world {
class GameWorld;
}

namespace economy {

// Where the cart has something to fetch, and how long that takes. It never loads at unique farms.

bool AvailableStartWagon(world::GameWorld& game, int barnNumber);  // ignores buildings after a missing one
bool AvailableGoToNextBuilding(world::GameWorld& game, Entity next);

Entity GetWagonOf(world::GameWorld& game, int barnNumber);

std::vector<Entity> GetFarmsOnRoad(world::GameWorld& game);  // the open ones, the nearest to the barn first
float GetWayTime(Entity wagon, Entity building);             // from the barn, in seconds

// How long a trip will take, in seconds, and at which building the cart will be full.
struct TripEstimate {
    float time = 0;
    int farthest = 0;
};
TripEstimate GetMaxTime(world::GameWorld& game, Entity wagon);

}  // namespace economy
