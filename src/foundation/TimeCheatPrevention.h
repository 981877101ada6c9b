#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/device/DeviceClock.h"

#include <string>
#include <string_view>

class Clock;
class IDevice;
class Preferences;
class Web;

namespace foundation {

// Setting the phone's clock forward gains players nothing: this clock counts for earnings while away, daily
// gifts, timers of quests and events. It gets the time from a server and counts on from there with the
// device's uptime, even after a restart of the game. Only when the device was restarted, too, and no server
// answers, is the device's own clock believed.
class TimeCheatPrevention {
public:
    TimeCheatPrevention(const IDeviceClock& deviceClock, Preferences& preferences, const IDevice& device,
                        Web& web, Clock& clock);

    DateTime GetDateTimeUTC() const { return _timeStamp + (_deviceClock.SinceBoot() - _upTime) - lag; }

    // Negative for a time in the future. Only a cap above 0 counts.
    double GetSecondsSinceTimeUTC(DateTime timeStampDateUTC, int capToMaxTime = -1) const;

    // Asks the server at that address for the time until it answers with the seconds since 1970 as plain
    // digits. Done when it has, or when a player should not be kept waiting for it any longer. Without an
    // address there is no server.
    Promise<> Initialize(std::string timeAddress);

    // Asks that server again. Called whenever the player comes back to the game.
    void RefreshCheatFreeTime();

    // The current moment as a text, for code that stores it. A text that can't be read counts as now.
    std::string GetTimeStamp() const;
    DateTime ParseTimeStamp(std::string_view timeStamp) const;
    double GetSecondsSinceTimeStamp(std::string_view timeStamp, int capToMaxTime = -1) const {
        return GetSecondsSinceTimeUTC(ParseTimeStamp(timeStamp), capToMaxTime);
    }

    // One of these is true. A time from an earlier run, or from before the player left, is an estimate.
    bool HasServerTime() const { return _source == Source::Server; }
    bool IsUsingEstimatedTime() const { return _source == Source::Estimate; }
    bool IsUsingLocalDeviceTime() const { return _source == Source::Device; }

    // The server has answered, or nobody should wait for it any longer. Raised again after each refresh.
    Signal<> onCheatFreeTimeAvailable;
    Duration lag;              // set while the game is told of something that happened this long ago
    bool debugOutput = false;  // logs what it hears from the server

private:
    enum class Source { Device, Estimate, Server };

    Promise<> Refresh();
    Promise<> AskServer();
    void Say(std::string_view text) const;
    void Confirm(DateTime now);

    const IDeviceClock& _deviceClock;
    Preferences& _preferences;
    const IDevice& _device;
    Web& _web;
    Clock& _clock;
    DateTime _timeStamp;  // the last time that was believed ...
    Duration _upTime;     // ... and how long the device had been running then
    Source _source = Source::Estimate;
    std::string _timeAddress;

public:
    Lifetime life;
};

}  // namespace foundation
