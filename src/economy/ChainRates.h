#pragma once

#include "engine/core/Callback.h"
#include "engine/entity/Entity.h"

namespace world {
class GameWorld;
}

namespace economy {

// What each part of a level's chain passes on in a second while managers keep it going, including the farms'
// pauses and the trips of the cart and the train. Each unit of goods becomes one coin.
struct ChainRates {
    double farms = 0;
    double barn = 0;
    double train = 0;

    double Slowest() const;
};

ChainRates RatesOf(world::GameWorld& game);  // all 0 while a part of the chain is missing

// The same, with what each building makes or carries multiplied by its factor.
ChainRates RatesOf(world::GameWorld& game, const Callback<double(Entity building)>& factor);

double FarmRate(Entity farm);

// In seconds.
float TrainLoadingTime(Entity train);
float TrainTripTime(Entity train);

}  // namespace economy
