#pragma once

#include "engine/core/Promise.h"

namespace services {

// Advertisements between two screens of the game. Nothing uses it yet.
class IInterstitialAdsController {
public:
    virtual ~IInterstitialAdsController() = default;

    virtual bool CanShow() const = 0;
    virtual Promise<> ShowAd() = 0;  // done when it is over, at once when there is none
};

}  // namespace services
