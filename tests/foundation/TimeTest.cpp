#include "../engine/device/Server.h"
#include "../engine/device/Until.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Background.h"
#include "engine/device/FakeDevice.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "engine/device/Web.h"
#include "foundation/DayTime.h"
#include "foundation/TimeCheatPrevention.h"

#include <gtest/gtest.h>

using namespace foundation;

namespace {

class TimeTest : public testing::Test, protected TempFolder {
protected:
    TimeCheatPrevention StartTheGame() { return {deviceClock, preferences, device, web, clock}; }

    FakeDeviceClock deviceClock;
    FakeDevice device;
    Background background;
    Clock clock;
    Preferences preferences{folder, background, clock};
    Web web;
};

TEST_F(TimeTest, GoesOnFromTheSavedTimeUnlessTheDeviceWasRestarted) {
    const DateTime saved = deviceClock.now;
    const DateTime set = saved + Duration::Seconds(30 * 86400);
    const std::string ticks = std::to_string(saved.ticks);
    const struct {
        std::string ticks;
        int upTime;
        double sinceBoot;
        DateTime expected;
        std::string boot = "first";
    } cases[] = {
        {ticks, 1000, 701000, saved + Duration::Seconds(700000)},
        {ticks, 1000, 701000, set, "second"},
        {ticks, 1000, 999, set},
        {ticks + "x", 1000, 701000, set},
        {"9223372036854775807", 1000, 701000, set},
        {ticks.substr(0, 9), 1000, 701000, set},
        {"", 1000, 701000, set},
    };
    deviceClock.now = set;
    for (const auto& [stamp, upTime, sinceBoot, expected, boot] : cases) {
        preferences.Set("OS_UnbiasedTimeTicks", stamp);
        preferences.Set("OS_UnbiasedDeviceUpTime", upTime);
        preferences.Set("OS_UnbiasedDeviceBoot", "first");
        deviceClock.sinceBoot = sinceBoot;
        deviceClock.boot = boot;
        EXPECT_EQ(StartTheGame().GetDateTimeUTC(), expected) << stamp;
    }
}

TEST_F(TimeTest, BelievesTheServerOnceItSaysSomethingSensible) {
    const auto answer = [](const std::string& body) {
        return "HTTP/1.1 200 Yes\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    };
    Server server({answer("999"), answer("soon"), answer("86400"), answer("90000")});
    TimeCheatPrevention time = StartTheGame();
    int announced = 0;
    Lifetime life;
    time.onCheatFreeTimeAvailable.Subscribe(life, [&] { ++announced; });
    const Promise<> ready = time.Initialize(server.url);
    const DateTime served = DateTime::FromUnix(86400);
    const auto waitForServer = [&] {
        Until([&] {
            clock.Step(.02);
            return time.HasServerTime();
        });
    };
    EXPECT_TRUE(time.IsUsingLocalDeviceTime());
    waitForServer();
    EXPECT_TRUE(ready.Done());
    deviceClock.sinceBoot += 4000;
    EXPECT_EQ(time.GetSecondsSinceTimeUTC(served), 4000);
    EXPECT_EQ(time.GetSecondsSinceTimeUTC(served, 3600), 3600);
    EXPECT_EQ(time.GetSecondsSinceTimeUTC(served + Duration::Seconds(5000), 3600), -1000);
    EXPECT_EQ(StartTheGame().GetDateTimeUTC(), served + Duration::Seconds(4000));
    EXPECT_TRUE(StartTheGame().IsUsingEstimatedTime());
    EXPECT_EQ(announced, 2);  // nobody had to wait for the third attempt

    time.RefreshCheatFreeTime();
    EXPECT_TRUE(time.IsUsingEstimatedTime());
    EXPECT_EQ(time.GetDateTimeUTC(), served + Duration::Seconds(4000));
    waitForServer();
    EXPECT_EQ(time.GetDateTimeUTC(), DateTime::FromUnix(90000));
    EXPECT_EQ(announced, 3);
}

TEST_F(TimeTest, KeepsMomentsAsText) {
    const LogCapture console;
    const TimeCheatPrevention time = StartTheGame();
    const std::string stamp = time.GetTimeStamp();
    deviceClock.Pass(90);
    EXPECT_EQ(time.GetSecondsSinceTimeStamp(stamp), 90);
    EXPECT_EQ(time.GetSecondsSinceTimeStamp(stamp, 60), 60);
    EXPECT_EQ(time.GetSecondsSinceTimeStamp("yesterday"), 0);
}

TEST(DayTime, NightLastsUntilEightAndMorningIsAtNine) {
    const struct {
        const char* local;
        bool isNight;
        const char* morning;
    } cases[] = {
        {"2026-02-28T07:59:59Z", true, "2026-02-28T09:00:00Z"},
        {"2026-02-28T08:00:00Z", false, "2026-02-28T09:00:00Z"},
        {"2026-02-28T09:59:00Z", false, "2026-02-28T09:00:00Z"},
        {"2026-02-28T10:00:00Z", false, "2026-03-01T09:00:00Z"},
        {"2026-02-28T22:59:59Z", false, "2026-03-01T09:00:00Z"},
        {"2026-02-28T23:00:00Z", true, "2026-03-01T09:00:00Z"},
    };
    for (const auto& [local, isNight, morning] : cases) {
        EXPECT_EQ(IsNight(*DateTime::Parse(local)), isNight) << local;
        EXPECT_EQ(ToMorningTime(*DateTime::Parse(local)).ToText(), morning) << local;
    }
}

}  // namespace
