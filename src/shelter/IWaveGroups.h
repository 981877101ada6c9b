#pragma once

#include <span>

namespace shelter {

// What the rules want of the zombies: each group of them has something to do outside the fence, and at its
// end they are driven off and go home.
class IWaveGroups {
public:
    virtual std::span<const double> Durations() const = 0;  // of all groups, in seconds

    // These begin what they do, and no others are to be seen.
    virtual void Play(std::span<const int> groups) = 0;

protected:
    ~IWaveGroups() = default;
};

}  // namespace shelter
