#pragma once

#include "engine/entity/Entity.h"

namespace world {
class GameWorld;
}

namespace economy {

// Where there is something to fetch. The cart never loads at unique farms.

bool AvailableStartWagon(world::GameWorld& game, int barnNumber);  // looks up to the first missing building
bool AvailableGoToNextBuilding(world::GameWorld& game, Entity next);

Entity GetWagonOf(world::GameWorld& game, int barnNumber);

// How long a trip will take, in seconds, and at how many farms the cart will be full.
struct TripEstimate {
    float time = 0;
    int countBuildings = 0;
};
constexpr double secondsPerStop = 7;  // of a cart with a speed of 1
TripEstimate GetMaxTime(world::GameWorld& game, Entity wagon);

}  // namespace economy
