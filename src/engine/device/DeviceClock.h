#pragma once

#include "engine/core/DateTime.h"

#include <string>

// What the device knows about the time. The game's rules get the trusted clock, which builds on this one.
class IDeviceClock {
public:
    virtual ~IDeviceClock() = default;

    virtual DateTime Now() const = 0;        // universal time, if the player has set the clock right
    virtual Duration SinceBoot() const = 0;  // goes on while the device sleeps, and nobody can set it
    virtual std::string Boot() const = 0;    // a different text after each start of the device
    virtual Duration LocalOffset(DateTime at) const = 0;  // how far local time is ahead then

    DateTime LocalNow() const {  // as the player reads it from a clock
        const DateTime now = Now();
        return now + LocalOffset(now);
    }
};

class DeviceClock final : public IDeviceClock {
public:
    DateTime Now() const override;
    Duration SinceBoot() const override;
    std::string Boot() const override;
    Duration LocalOffset(DateTime at) const override;
};
