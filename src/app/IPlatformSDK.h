#pragma once

#include "engine/core/Promise.h"

#include <string>
#include <string_view>

namespace app {

// What the start wants of the platform on which the game is published. Nothing of it may ever come.
class IPlatformSDK {
public:
    virtual ~IPlatformSDK() = default;

    virtual Promise<> Initialize() = 0;  // done when it can be used
    virtual Promise<> Configured() = 0;  // done when the remote configuration is there

    virtual std::string TableOf(std::string_view block) const = 0;  // of that; empty when it has none
};

}  // namespace app
