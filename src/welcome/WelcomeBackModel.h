#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"

namespace welcome {

// What was earned while the player was away.
struct WelcomeBackModel {
    Duration deltaTime;
    Duration deltaTimeIncomed;  // the part of it for which farms go on earning
    BigInt income;
    double uniqueIncome = 0;  // goods of the unique farm
};

}  // namespace welcome
