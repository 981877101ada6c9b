#pragma once

#include "engine/core/Callback.h"
#include "engine/entity/Entity.h"

namespace world {
class GameWorld;
}

namespace economy {

// What each part of a level's chain hands on in a second while managers keep it going: a farm pauses before
// each cycle, the cart has a way to go, and the train has to come back. One of the goods becomes one coin.
struct ChainRates {
    double farms = 0;
    double barn = 0;
    double train = 0;

    double Slowest() const;
};

ChainRates RatesOf(world::GameWorld& game);  // nothing while a part of the chain is missing

// The same if each building made or carried so many times as much.
ChainRates RatesOf(world::GameWorld& game, const Callback<double(Entity building)>& factor);

double FarmRate(Entity farm);

// In seconds.
float TrainLoadingTime(Entity train);
float TrainTripTime(Entity train);

}  // namespace economy
