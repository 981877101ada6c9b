#pragma once

#include "engine/core/Promise.h"

namespace sdk {

class Config;

// What the game wants of the platform on which it is published. Nothing of it may ever come.
class IPlatformSDK {
public:
    virtual ~IPlatformSDK() = default;

    virtual Promise<> Initialize() = 0;           // done when the configuration is there
    virtual const Config* GetConfig() const = 0;  // null until then; stays for the rest of the run

    // Whether players must get a newer version first. It always answers, within some seconds.
    virtual Promise<bool> IsOutdated() = 0;
    virtual void TrackGameLoadFinish() = 0;  // told at each level; only the first of a run counts
};

}  // namespace sdk
