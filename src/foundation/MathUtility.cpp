#include "foundation/MathUtility.h"

#include <cmath>

namespace foundation {

double ArithmeticProgression(double first, double increaseNumber, int index) {
    return first + (index - 1) * increaseNumber;
}

double ArithmeticProgressionSum(double first, double increaseNumber, int startIndex, int count) {
    const double start = ArithmeticProgression(first, increaseNumber, startIndex);
    return (2 * start + (count - 1) * increaseNumber) * .5 * count;
}

double GeometricProgression(double first, double multiplierNumber, int index) {
    return first * std::pow(multiplierNumber, index - 1);
}

double GeometricProgressionSum(double first, double multiplierNumber, int startIndex, int count) {
    const double start = GeometricProgression(first, multiplierNumber, startIndex);
    return multiplierNumber == 1 ? start * count
                                 : start * (std::pow(multiplierNumber, count) - 1) / (multiplierNumber - 1);
}

}  // namespace foundation
