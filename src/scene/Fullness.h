#pragma once

#include "economy/Numbers.h"

#include <algorithm>

namespace scene {

// From 0 to 1. Where there is no room, any amount is a full load.
inline double Fullness(double amount, double room) {
    return std::clamp(economy::Quotient(amount, room), 0., 1.);
}

}  // namespace scene
