#include "outside/LocalAds.h"

#include "engine/core/Clock.h"
#include "engine/core/Needs.h"

#include <limits>

using namespace outside;

void LocalAds::SetAvailable(bool isAvailable) {
    _isAvailable = isAvailable;
    rewardedVideoStateChanged.Raise(isAvailable);
}

Promise<> LocalAds::ShowRewardedAd(std::string) {
    constexpr double length = 1;
    if (!_isAvailable) {
        throw std::runtime_error("No ads available!");
    }
    const Ending how = ending;
    co_await _clock.Real(how == Ending::Never ? std::numeric_limits<double>::infinity() : length);
    if (how == Ending::ClosedEarly) {
        throw economy::AdsFailedException();
    }
}

template<>
Type Describe<LocalAds>() {
    return Class<LocalAds>("Outside.LocalAds").Is<economy::IAdsController>().Needs<Lifetime, Clock>();
}
