#include "shelter/RewardedVideo.h"

#include "economy/IAdsController.h"
#include "engine/core/Log.h"
#include "persistence/GameDataStorage.h"
#include "shelter/IShelterAnalytics.h"

namespace shelter {

RewardedVideo::RewardedVideo(Lifetime& scopeLife, economy::IAdsController& ads,
                             const persistence::GameDataStorage& storage, Maybe<IShelterAnalytics> analytics)
    : life(scopeLife), _ads(ads), _storage(storage), _analytics(analytics) {}

void RewardedVideo::OnInitialise() { _ads.Initialize(); }

bool RewardedVideo::CanBeHad() const { return _storage.isNoAds || _ads.HasVideos(); }

Promise<bool> RewardedVideo::Watch(std::string placement) {
    if (_storage.isNoAds) {
        co_return true;
    }
    if (_analytics) {
        _analytics->TrackingStartAds(placement);
    }
    bool isEarned = false;
    try {
        _ads.SetPlaceId(placement);
        co_await _ads.ShowRewardedAd();
        isEarned = true;
    } catch (const std::exception& failure) {
        LogWarning(placement + ": " + failure.what());
    }
    if (_analytics) {
        _analytics->TrackingFinishAds(placement, isEarned ? "1" : "0");
    }
    if (isEarned) {
        earned.Raise();
    }
    co_return isEarned;
}

}  // namespace shelter

template<>
Type Describe<shelter::RewardedVideo>() {
    return Class<shelter::RewardedVideo>("Shelter.RewardedVideo")
        .Needs<Lifetime, economy::IAdsController, persistence::GameDataStorage,
               Maybe<shelter::IShelterAnalytics>>();
}
