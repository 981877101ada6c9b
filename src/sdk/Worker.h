#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Promise.h"

class Clock;
class IDeviceClock;

namespace sdk {

struct Host;

// Checks twice a second whether there is something to do.
class Worker {
public:
    explicit Worker(const Host& host);
    virtual ~Worker() = default;

    void Start();  // only once

protected:
    virtual Promise<> TickAsync() = 0;
    Duration Now() const;  // on a clock that nobody can set and that goes on while the game is hidden

private:
    Promise<> Work();

    Clock& _clock;
    const IDeviceClock& _deviceClock;
    bool _started = false;

public:
    Lifetime life;
};

// Tells the server that somebody is still playing.
class HeartbeatWorker final : public Worker {
public:
    HeartbeatWorker(const Host& host, Duration interval, Callback<void()> heartbeat);

private:
    Promise<> TickAsync() override;

    Duration _heartbeatInterval;
    Callback<void()> _heartbeatAction;
    Duration _heartbeatTime;  // of the next one
};

}  // namespace sdk
