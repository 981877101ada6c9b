#include "foundation/TimeCheatPrevention.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/device/Web.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

namespace foundation {

namespace {

constexpr std::string_view prefix = "[Time Cheat Prevention] ";

constexpr std::string_view timeKey = "OS_UnbiasedTimeTicks";
constexpr std::string_view upTimeKey = "OS_UnbiasedDeviceUpTime";
constexpr std::string_view bootKey = "OS_UnbiasedDeviceBoot";

// Nothing for a time that can't be the present.
std::optional<DateTime> Plausible(DateTime time) {
    const DateTime last = DateTime::FromUnix(std::numeric_limits<std::int64_t>::max());
    return time >= DateTime::FromUnix(1000) && time < last ? std::optional(time) : std::nullopt;
}

std::optional<DateTime> StoredTime(const Preferences& preferences) {
    const std::optional<std::int64_t> ticks = ToNumber<std::int64_t>(preferences.Text(timeKey));
    return ticks ? Plausible({*ticks}) : std::nullopt;
}

std::optional<DateTime> ServerTime(const WebAnswer& answer) {
    const std::optional<std::int64_t> seconds = ToNumber<std::int64_t>(Trim(answer.body));
    return answer.Good() && seconds ? Plausible(DateTime::FromUnix(*seconds)) : std::nullopt;
}

}  // namespace

TimeCheatPrevention::TimeCheatPrevention(const IDeviceClock& deviceClock, Preferences& preferences,
                                         const IDevice& device, Web& web, Clock& clock)
    : _deviceClock(deviceClock), _preferences(preferences), _device(device), _web(web), _clock(clock) {
    const std::optional<DateTime> stored = StoredTime(preferences);
    _upTime = {preferences.Int(upTimeKey, -1) * Duration::perSecond};
    const bool hasRunOn = _upTime.ticks >= 0 && _upTime <= deviceClock.SinceBoot() &&
                          preferences.Text(bootKey) == deviceClock.Boot();
    if (stored && hasRunOn) {
        _timeStamp = *stored;
    } else {
        _source = Source::Device;
        Confirm(deviceClock.Now());
    }
}

double TimeCheatPrevention::GetSecondsSinceTimeUTC(DateTime timeStampDateUTC, int capToMaxTime) const {
    const double seconds = (GetDateTimeUTC() - timeStampDateUTC).TotalSeconds();
    return capToMaxTime > 0 ? std::min<double>(seconds, capToMaxTime) : seconds;
}

Promise<> TimeCheatPrevention::Initialize(std::string timeAddress) {
    _timeAddress = std::move(timeAddress);
    return Refresh();
}

Promise<> TimeCheatPrevention::Refresh() {
    if (!_timeAddress.empty()) {
        const Promise<> answered = AskServer();
        if (_device.Online()) {
            co_await Any(answered, _clock.Real(IsUsingLocalDeviceTime() ? 3 : 1.5));
        }
    }
    if (!HasServerTime()) {
        onCheatFreeTimeAvailable.Raise();
    }
}

void TimeCheatPrevention::RefreshCheatFreeTime() {
    if (HasServerTime()) {  // else the server is still being asked
        Say("Refreshing cheat free time.");
        _source = Source::Estimate;
        Refresh();
    }
}

// Attempts begin 1, 2, 3 and so on up to 10 seconds apart.
Promise<> TimeCheatPrevention::AskServer() {
    for (int pause = 1;; pause = std::min(pause + 1, 10)) {
        const Promise<> next = _clock.Real(pause);
        const WebAnswer answer = co_await _web.Send({.address = _timeAddress, .seconds = 3});
        if (const std::optional<DateTime> now = ServerTime(answer)) {
            Confirm(*now);
            _source = Source::Server;
            Say("Received server time: " + now->ToText());
            onCheatFreeTimeAvailable.Raise();
            co_return;
        }
        Say("Invalid/No data received from server");
        co_await next;
    }
}

void TimeCheatPrevention::Say(std::string_view text) const {
    if (debugOutput) {
        LogInfo(std::string(prefix).append(text));
    }
}

std::string TimeCheatPrevention::GetTimeStamp() const { return GetDateTimeUTC().ToText(); }

DateTime TimeCheatPrevention::ParseTimeStamp(std::string_view timeStamp) const {
    const std::optional<DateTime> time = DateTime::Parse(timeStamp);
    if (!time) {
        LogError(fmt::format("{}Provided TimeStamp '{}' cannot be parsed. Returning current date/time",
                             prefix, timeStamp));
    }
    return time.value_or(GetDateTimeUTC());
}

void TimeCheatPrevention::Confirm(DateTime now) {
    _timeStamp = now;
    _upTime = _deviceClock.SinceBoot();
    _preferences.Set(timeKey, std::to_string(now.ticks));
    _preferences.Set(upTimeKey, static_cast<int>(_upTime.ticks / Duration::perSecond));
    _preferences.Set(bootKey, _deviceClock.Boot());
}

}  // namespace foundation

template<>
Type Describe<foundation::TimeCheatPrevention>() {
    return Class<foundation::TimeCheatPrevention>("Foundation.TimeCheatPrevention")
        .Needs<IDeviceClock, Preferences, IDevice, Web, Clock>();
}
