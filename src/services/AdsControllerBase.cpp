#include "services/AdsControllerBase.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "sdk/Config.h"
#include "sdk/IPlatformSDK.h"
#include "world/EcsWorlds.h"

namespace services {

namespace {

constexpr std::string_view uniquePurchaseKey = "VelmoraSDK_UniquePu";  // left by an older version

void CountDown(float& delay, float seconds) {
    if (delay > 0) {
        delay -= seconds;
    }
}

}  // namespace

void AdsControllerBase::InitializeBeforeLoading() {
    _worlds.news.noAdsPurchasedChanged.Subscribe(
        life, [this](bool isPurchased) { _isNoAdsPurchased = isPurchased; });
}

const sdk::InterstitialParameters* AdsControllerBase::Remote() const {
    const sdk::Config* config = _sdk ? _sdk->GetConfig() : nullptr;
    return config ? &config->interstitialParameters : nullptr;
}

// Whether an advertisement may interrupt the player again: not too soon after another one or a video, and
// never in a build without any, or when the player has bought the game without advertisements or paid
// anything in an older version.
bool AdsControllerBase::IsQuestAdsAvailable() const {
    return HasVideos() && _questAdsDelayTime <= 0 && _rewardedAdsDelayTime <= 0 && !_isNoAdsPurchased &&
           !_preferences.Has(uniquePurchaseKey);
}

Promise<> AdsControllerBase::ShowQuestAds(std::string place) {
    const sdk::InterstitialParameters* remote = Remote();
    if (!remote || !remote->enabled || !IsQuestAdsAvailable()) {
        Deferred<> refused;
        refused.Cancel();
        return refused.Get();
    }
    _idPlace = std::move(place);
    _questAdsDelayTime = remote->delayTimerSec;
    return ShowInterstitialAd();
}

void AdsControllerBase::OnTick(float seconds) {
    CountDown(_questAdsDelayTime, seconds);
    CountDown(_rewardedAdsDelayTime, seconds);
    if (!_adsRequestTimeout) {
        return;
    }
    *_adsRequestTimeout -= static_cast<float>(_clock.LastStep());
    if (*_adsRequestTimeout <= 0) {
        _adsRequestTimeout.reset();
        if (!std::exchange(_timeoutSent, true)) {
            adsTimeout.Raise(adsTimeoutLimitSec);
        }
    }
}

Promise<> AdsControllerBase::NoAds() {
    Deferred<> none;
    none.Fail(std::runtime_error("No ads available!"));
    return none.Get();
}

void AdsControllerBase::StartRequestTimeout() {
    _adsRequestTimeout = _adsRequestTimeout.value_or(adsTimeoutLimitSec);
}

void AdsControllerBase::StopRequestTimeout() {
    _adsRequestTimeout.reset();
    _timeoutSent = false;
}

void AdsControllerBase::DelayQuestAds() {
    if (const sdk::InterstitialParameters* remote = Remote()) {
        _rewardedAdsDelayTime = remote->delayRewardedTimerSec;
    }
}

void AdsControllerBase::DoAdsFailed(const economy::AdFailure& failure) {
    LogInfo("[Ads] Ads failed");
    adsFailed.Raise(failure);
}

void AdsControllerBase::DoAdsSuccess(const economy::AdSuccess& success) {
    LogInfo("[Ads] Ads success");
    adsSuccess.Raise(success);
}

void AdsControllerBase::DoAdRevenuePaid(const economy::AdRevenue& revenue) {
    LogInfo("[Ads] Ad revenue paid");
    adRevenuePaid.Raise(revenue);
}

void AdsControllerBase::DoAdsClosed(economy::EventAdFormat format) {
    LogInfo("[Ads] Ads closed by user");
    adsClosed.Raise(format);
}

}  // namespace services
