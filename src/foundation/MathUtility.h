#pragma once

// Progressions: the first member has the index 1.
namespace foundation {

double ArithmeticProgression(double first, double increaseNumber, int index);
double ArithmeticProgressionSum(double first, double increaseNumber, int startIndex, int count);
double GeometricProgression(double first, double multiplierNumber, int index);
double GeometricProgressionSum(double first, double multiplierNumber, int startIndex, int count);

}  // namespace foundation
