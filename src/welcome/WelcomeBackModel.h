#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"

namespace welcome {

// What was earned while the player was away.
struct WelcomeBackModel {
    Duration deltaTime;
    Duration deltaTimeIncomed;  // the part of it that is paid: farms stop earning after some hours
    BigInt income;
    double uniqueIncome = 0;  // goods of the unique farm
};

}  // namespace welcome
