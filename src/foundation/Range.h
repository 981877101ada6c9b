#pragma once

#include <string>

class Fields;
class IRandom;

namespace foundation {

// Whole numbers from one to another, both included: amounts, durations and chances of the game's data.
struct Range {
    Range() = default;
    explicit Range(int constant) : min(constant), max(constant) {}
    Range(int from, int to) : min(from < to ? from : to), max(from < to ? to : from) {}

    int Length() const { return max - min + 1; }
    bool IsZero() const { return min == 0 && max == 0; }
    int GetMiddle() const;  // halves go to the even neighbour
    bool IsInRange(int x) const { return min <= x && x <= max; }
    float Lerp(float part) const;
    int Clamp(int x) const { return x < min ? min : x > max ? max : x; }

    int GetRandom(IRandom& random) const;
    int GetRandom(IRandom& random, int step) const;  // only multiples of the step; 0 without one

    std::string ToString() const;
    bool operator==(const Range&) const = default;

    int min = 0;
    int max = 0;
};

// The same for numbers with a fraction.
struct RangeF {
    RangeF() = default;
    explicit RangeF(float constant) : min(constant), max(constant) {}
    RangeF(float from, float to) : min(from < to ? from : to), max(from < to ? to : from) {}

    float Length() const { return max - min; }
    bool IsZero() const { return min == 0 && max == 0; }
    float GetMiddle() const { return (min + max) * .5f; }
    bool IsInRange(float x) const { return min <= x && x <= max; }
    float Lerp(float part) const;
    float Clamp(float x) const { return x < min ? min : x > max ? max : x; }
    float GetK(float x) const;                     // where x lies between the ends, from 0 to 1
    float ClampDelta(float x, float delta) const;  // the part of a step that stays inside
    float GetRandom(IRandom& random) const;

    std::string ToString() const;
    bool operator==(const RangeF&) const = default;
    friend RangeF operator*(RangeF range, float factor) { return {range.min * factor, range.max * factor}; }
    friend RangeF operator*(RangeF a, RangeF b) { return {a.min * b.min, a.max * b.max}; }
    friend RangeF operator/(RangeF range, float divisor) { return range * (1 / divisor); }
    friend RangeF operator/(RangeF a, RangeF b) { return {a.min / b.min, a.max / b.max}; }

    float min = 0;
    float max = 0;
};

void VisitField(Fields& fields, Range& range);
void VisitField(Fields& fields, RangeF& range);

}  // namespace foundation
