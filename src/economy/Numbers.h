#pragma once

#include "engine/core/BigInt.h"

#include <cmath>
#include <limits>

// The game's curves grow beyond what a double can hold, and a divisor in the data may be 0. Only finite
// numbers may come out of a rule.
namespace economy {

constexpr double mostMoney = std::numeric_limits<double>::max();  // the highest amount there can be

inline double Finite(double value) {
    return std::isnan(value) ? 0 : std::fmin(std::fmax(value, -mostMoney), mostMoney);
}

inline double Quotient(double amount, double divisor) { return Finite(amount / divisor); }

inline BigInt ToBigInteger(double value) { return BigInt(Finite(value)); }  // without the fraction

}  // namespace economy
