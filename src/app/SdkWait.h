#pragma once

#include "app/IPlatformSDK.h"
#include "engine/core/Needs.h"

class Clock;

namespace app {

// Waits for the platform, but keeps no player waiting for longer than ten seconds in a whole run.
class SdkWait {
public:
    static constexpr double longest = 10;  // seconds after its start

    SdkWait(Lifetime& scopeLife, Clock& clock, Maybe<IPlatformSDK> sdk)
        : life(scopeLife), _clock(clock), _sdk(sdk) {}

    void Start();
    Promise<> Configured();   // or too late: HasTables says which
    Promise<> Initialised();  // the same

    bool HasTables() const { return _hasTables; }
    std::string TableOf(std::string_view block) const { return _sdk->TableOf(block); }

    Lifetime& life;

private:
    Clock& _clock;
    Maybe<IPlatformSDK> _sdk;
    Promise<> _initialised;
    Promise<> _late;
    bool _hasTables = false;
};

}  // namespace app
