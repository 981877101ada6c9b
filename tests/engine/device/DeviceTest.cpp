#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/TempFolder.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

TEST(DeviceTest, KeepsItsId) {
    const TempFolder temp;
    const TempFolder other;
    const std::string id = Device(temp.folder).Facts().id;
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(Device(temp.folder).Facts().id, id);
    EXPECT_NE(Device(other.folder).Facts().id, id);
}

TEST(DeviceTest, OpensNothingButPagesAndMails) {
    const TempFolder temp;
    LogCapture console;
    Device device(temp.folder);
    for (const char* address : {"", "file:///etc/passwd", "--help", "/bin/sh", " https://example.org"}) {
        EXPECT_FALSE(device.Open(address)) << address;
    }
}

TEST(DeviceClockTest, KnowsTheLocalTime) {
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    const DeviceClock clock;
    EXPECT_EQ(clock.LocalOffset(DateTime::Of({2026, 1, 9})), Duration::Seconds(3600));
    EXPECT_EQ(clock.LocalOffset(DateTime::Of({2026, 7, 9})), Duration::Seconds(7200));
    unsetenv("TZ");
    tzset();
    EXPECT_GT(clock.Now(), DateTime::Of({2024, 1, 1}));
    EXPECT_GT(clock.SinceBoot(), Duration());
}

}  // namespace
