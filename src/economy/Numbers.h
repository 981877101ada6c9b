#pragma once

#include "engine/core/BigInt.h"

#include <cmath>
#include <limits>

// The curves of the game grow beyond what a number can hold, and data may hold a zero. Nothing that is not a
// finite number may come out of a rule.
namespace economy {

constexpr double mostMoney = std::numeric_limits<double>::max();  // the highest amount there can be

inline double Finite(double value) {
    return std::isnan(value) ? 0 : std::fmin(std::fmax(value, -mostMoney), mostMoney);
}

inline double Quotient(double amount, double divisor) { return Finite(amount / divisor); }

inline BigInt ToBigInteger(double value) { return BigInt(Finite(value)); }  // without the fraction

}  // namespace economy
