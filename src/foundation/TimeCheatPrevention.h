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

// Who sets the phone's clock forward gains nothing: this one counts for earnings while away, daily gifts,
// timers of quests and events. It knows the time of a server and goes on from there by what the device
// has counted since, also after a restart of the game. Only when the device was restarted, too, and no server
// answers, is its own clock believed.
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

    // Asks that server anew, whenever the player comes back to the game.
    void RefreshCheatFreeTime();

    // A moment as a text, for whoever keeps it elsewhere. One that can't be read is taken for now.
    std::string GetTimeStamp() const;
    DateTime ParseTimeStamp(std::string_view timeStamp) const;
    double GetSecondsSinceTimeStamp(std::string_view timeStamp, int capToMaxTime = -1) const {
        return GetSecondsSinceTimeUTC(ParseTimeStamp(timeStamp), capToMaxTime);
    }

    // One of them is true. What was known in an earlier run, or before the player left, is an estimate.
    bool HasServerTime() const { return _source == Source::Server; }
    bool IsUsingEstimatedTime() const { return _source == Source::Estimate; }
    bool IsUsingLocalDeviceTime() const { return _source == Source::Device; }

    // The server has answered, or nobody should wait for it any longer. Again after each refresh.
    Signal<> onCheatFreeTimeAvailable;
    Duration lag;              // while the game is told of something that was so long ago
    bool debugOutput = false;  // says what it hears from the server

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
