#pragma once

#include <span>

namespace shelter {

// The groups of zombies, as the rules see them: each does something outside the fence until it is driven off
// and goes home.
class IWaveGroups {
public:
    virtual std::span<const double> Durations() const = 0;  // of all groups, in seconds

    // Starts these groups and hides all others.
    virtual void Play(std::span<const int> groups) = 0;

protected:
    ~IWaveGroups() = default;
};

}  // namespace shelter
