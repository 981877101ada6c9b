#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <stdexcept>
#include <string>

namespace economy {

// The video was closed too early, couldn't be shown, or gave way to another one.
class AdsFailedException final : public std::runtime_error {
public:
    AdsFailedException() : std::runtime_error("User cancelled") {}
};

// The place where absences are paid; its videos don't count for quests.
inline constexpr const char* welcomeBackAdsPlace = "WelcomeBackX2";

// What finance wants of the advertising of this build.
class IAdsController {
public:
    virtual ~IAdsController() = default;

    virtual Promise<> Initialize() = 0;
    virtual bool IsAvailableAds() const = 0;  // a video could be shown now

    // Done when the player has earned what he watches it for. The place is the name of the button.
    virtual Promise<> ShowRewardedAd(std::string idPlace) = 0;

    Signal<bool> rewardedVideoStateChanged;  // whether there is one
};

}  // namespace economy
