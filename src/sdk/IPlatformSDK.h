#pragma once

#include "engine/core/Promise.h"

namespace sdk {

class Config;

// The platform on which the game is published. Its servers may never answer.
class IPlatformSDK {
public:
    virtual ~IPlatformSDK() = default;

    virtual Promise<> Initialize() = 0;           // done when the configuration is there
    virtual const Config* GetConfig() const = 0;  // null until then; stays for the rest of the run

    // Whether players must get a newer version first. It always answers within seconds.
    virtual Promise<bool> IsOutdated() = 0;
    virtual void TrackGameLoadFinish() = 0;  // called at each level; only the first call in a run counts
};

}  // namespace sdk
