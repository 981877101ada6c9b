#pragma once

#include "engine/core/DateTime.h"

#include <string>

// What the device knows of the time. The game's rules are given the trusted clock, which stands on this one.
class IDeviceClock {
public:
    virtual ~IDeviceClock() = default;

    virtual DateTime Now() const = 0;        // universal time, as far as the player has set it right
    virtual Duration SinceBoot() const = 0;  // goes on while the device sleeps, and nobody can set it
    virtual std::string Boot() const = 0;    // another text after each start of the device
    virtual Duration LocalOffset(DateTime at) const = 0;  // by how much local time is ahead then

    DateTime LocalNow() const {  // as the player reads it from his clock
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
