#include "engine/core/Random.h"

#include "engine/core/Expect.h"

int IRandom::Int(int first, int last) {
    Expect(first <= last, "A random number lies between a first and a last one.");
    const double count = static_cast<double>(last) - first + 1;
    return static_cast<int>(first + static_cast<std::int64_t>(Next() * count));
}

float IRandom::Float(float from, float to) {
    return static_cast<float>(from + Next() * (static_cast<double>(to) - from));
}

// SplitMix64 by Sebastiano Vigna: one step of a counter, then its bits well mixed.
double Random::Next() {
    std::uint64_t mixed = _state += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    mixed ^= mixed >> 31;
    return static_cast<double>(mixed >> 11) * 0x1p-53;
}
