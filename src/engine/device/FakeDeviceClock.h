#pragma once

#include "engine/device/DeviceClock.h"

// A device's clock for tests and simulated players: `now` may be set, `sinceBoot` only passes.
struct FakeDeviceClock : IDeviceClock {
    DateTime Now() const override { return now; }
    Duration SinceBoot() const override { return Duration::Seconds(sinceBoot); }
    std::string Boot() const override { return boot; }
    Duration LocalOffset(DateTime) const override { return Duration::Seconds(offset); }

    void Pass(double seconds) {
        now = now + Duration::Seconds(seconds);
        sinceBoot += seconds;
    }

    DateTime now = *DateTime::Parse("2026-01-09T09:00:00Z");
    double sinceBoot = 1000;
    std::string boot;
    double offset = 0;
};
