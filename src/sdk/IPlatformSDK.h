#pragma once

#include "engine/core/Promise.h"

#include <string>
#include <string_view>

namespace sdk {

class Config;

// What the game wants of the platform on which it is published. Nothing of it may ever come.
class IPlatformSDK {
public:
    virtual ~IPlatformSDK() = default;

    virtual Promise<> Initialize() = 0;  // done when it can be used
    virtual Promise<> Configured() = 0;  // done when the remote configuration is there

    virtual const Config* GetConfig() const = 0;  // null until then; stays for the rest of the run
};

}  // namespace sdk
