#pragma once

#include "engine/core/Needs.h"
#include "sdk/IPlatformSDK.h"

class Clock;

namespace app {

// Waits for the platform, but keeps no player waiting for longer than ten seconds in a whole run.
class SdkWait {
public:
    static constexpr double longest = 10;  // seconds after its start

    SdkWait(Lifetime& scopeLife, Clock& clock, Maybe<sdk::IPlatformSDK> sdk)
        : life(scopeLife), _clock(clock), _sdk(sdk) {}

    void Start();
    Promise<> Configured();   // or too late
    Promise<> Initialised();  // the same

    const sdk::Config* GetConfig() const { return _sdk ? _sdk->GetConfig() : nullptr; }

    Lifetime& life;

private:
    Clock& _clock;
    Maybe<sdk::IPlatformSDK> _sdk;
    Promise<> _initialised;
    Promise<> _late;
};

}  // namespace app
