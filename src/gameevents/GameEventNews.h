#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/Signal.h"

#include <string>

namespace gameevents {

// News about boosts and gifts for a short time, for statistics.
struct GameEventNews {
    Signal<std::string> created;                             // the name under which the event asks for videos
    Signal<BigInt, BigInt, std::string> softCurrencyReward;  // how much, the new total, the reward's class
};

}  // namespace gameevents
