#include "sdk/Worker.h"

#include "engine/core/Clock.h"
#include "engine/device/DeviceClock.h"
#include "sdk/Host.h"
#include "sdk/Logger.h"

#include <utility>

namespace sdk {

Worker::Worker(const Host& host) : _clock(host.clock), _deviceClock(host.deviceClock) {}

Duration Worker::Now() const { return _deviceClock.SinceBoot(); }

void Worker::Start() {
    if (!std::exchange(_started, true)) {
        Work();
    }
}

Promise<> Worker::Work() {
    for (;;) {
        try {
            co_await TickAsync();
        } catch (const std::exception& error) {
            Logger::LogError(error.what());
        }
        co_await _clock.Real(.5);
    }
}

HeartbeatWorker::HeartbeatWorker(const Host& host, Duration interval, Callback<void()> heartbeat)
    : Worker(host),
      _heartbeatInterval(interval),
      _heartbeatAction(std::move(heartbeat)),
      _heartbeatTime(Now()) {}

Promise<> HeartbeatWorker::TickAsync() {
    if (_heartbeatTime <= Now()) {
        _heartbeatTime = Now() + _heartbeatInterval;
        _heartbeatAction();
    }
    return {};
}

}  // namespace sdk
