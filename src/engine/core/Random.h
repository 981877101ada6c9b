#pragma once

#include <cstdint>

struct Vec2;

// Random numbers, passed to the rules as an argument: a test decides what is drawn, and a game can be
// replayed.
class IRandom {
public:
    virtual ~IRandom() = default;

    virtual double Next() = 0;  // from 0, always below 1

    int Int(int first, int last);  // both included, all equally likely
    std::int64_t Long(std::int64_t first, std::int64_t last);
    float Float(float from, float to);
    double Double(double from, double to);
    bool Bool() { return Next() < .5; }
    float Percent() { return Float(0, 100); }
    Vec2 OnUnitCircle();
};

// Gives the same numbers for the same seed on every machine.
class Random final : public IRandom {
public:
    explicit Random(std::uint64_t seed) : _state(seed) {}

    double Next() override;

private:
    std::uint64_t _state;
};
