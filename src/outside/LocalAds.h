#pragma once

#include "economy/IAdsController.h"

class Clock;

namespace outside {

// Stands in for advertising: a video without a picture. Whoever drives it decides whether there is one and
// how it ends.
class LocalAds final : public economy::IAdsController {
public:
    LocalAds(Lifetime& scopeLife, Clock& clock) : life(scopeLife), _clock(clock) {}

    enum class Ending { Watched, ClosedEarly, Never };
    Ending ending = Ending::Watched;  // of all videos from now on
    void SetAvailable(bool isAvailable);

    Promise<> Initialize() override { return {}; }
    bool IsAvailableAds() const override { return _isAvailable; }
    Promise<> ShowRewardedAd(std::string idPlace) override;

    Lifetime& life;

private:
    Clock& _clock;
    bool _isAvailable = true;
};

}  // namespace outside
