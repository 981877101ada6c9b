#pragma once

#include "engine/core/Geometry.h"

// Nothing uses these functions yet.
namespace foundation {

constexpr int Square(Vec2i size) { return size.x * size.y; }  // how many cells that is

// Progressions, whose first member has the index 1.
double ArithmeticProgression(double first, double increaseNumber, int index);
double ArithmeticProgressionSum(double first, double increaseNumber, int startIndex, int count);
double GeometricProgression(double first, double multiplierNumber, int index);
double GeometricProgressionSum(double first, double multiplierNumber, int startIndex, int count);

}  // namespace foundation
