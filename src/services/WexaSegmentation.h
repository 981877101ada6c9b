#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "sdk/Segmentation.h"

#include <optional>

namespace economy {
class IAdsController;
}
namespace sdk {
class PlatformSDKHolder;
}
namespace shell {
struct GameGlobalConfig;
}

namespace services {

// Asks the mediation server whether it has videos of its own for this device. These replace the usual ones.
class WexaSegmentation {
public:
    WexaSegmentation(Lifetime& scopeLife, economy::IAdsController& ads, const shell::GameGlobalConfig& config,
                     Maybe<sdk::PlatformSDKHolder> platform)
        : life(scopeLife), _ads(ads), _config(config), _platform(platform) {}

    Promise<> Initialize();
    Promise<> RequestNewId();  // does nothing once there is one

    Lifetime& life;

private:
    void LoadUnit();
    void SetNewRewardedUnitId(const std::string& newRewardedId);

    economy::IAdsController& _ads;
    const shell::GameGlobalConfig& _config;
    Maybe<sdk::PlatformSDKHolder> _platform;
    std::optional<sdk::Segmentation> _segmentation;
    bool _newAdUnit = false;
};

}  // namespace services
