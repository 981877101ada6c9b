#include "engine/core/Random.h"

#include "engine/core/Expect.h"
#include "engine/core/Geometry.h"

#include <algorithm>

int IRandom::Int(int first, int last) { return static_cast<int>(Long(first, last)); }

std::int64_t IRandom::Long(std::int64_t first, std::int64_t last) {
    Expect(first <= last, "A random number lies between a first and a last one.");
    const double count = static_cast<double>(last) - static_cast<double>(first) + 1;
    const auto drawn = static_cast<std::uint64_t>(Next() * count);
    return std::min(last, static_cast<std::int64_t>(static_cast<std::uint64_t>(first) + drawn));
}

float IRandom::Float(float from, float to) { return static_cast<float>(Double(from, to)); }

double IRandom::Double(double from, double to) { return from + Next() * (to - from); }

Vec2 IRandom::OnUnitCircle() { return Matrix::Rotate(Float(0, 360)).right; }

// SplitMix64 by Sebastiano Vigna: one step of a counter, then its bits well mixed.
double Random::Next() {
    std::uint64_t mixed = _state += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    mixed ^= mixed >> 31;
    return static_cast<double>(mixed >> 11) * 0x1p-53;
}
