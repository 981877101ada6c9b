#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/Signal.h"

#include <string>

namespace gameevents {

// What statistics hear of boosts and gifts for a short time.
struct GameEventNews {
    Signal<std::string> created;  // the name of the event under which videos are asked for
    Signal<BigInt, BigInt, std::string> softCurrencyReward;  // how much, what there is then, its class
};

}  // namespace gameevents
