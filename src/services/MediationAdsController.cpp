#include "services/MediationAdsController.h"

#include "engine/core/Clock.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Hash.h"
#include "engine/device/Preferences.h"
#include "shell/GameGlobalConfig.h"

namespace services {

using economy::EventAdFormat;

namespace {

constexpr double retryDelay = 3;  // seconds until a video that failed to load is tried again

struct CustomData {
    void Visit(Fields& f) {
        f("Latency", latency)("MediationRequestId", mediationRequestId)("ad_platform_id", adPlatformId);
    }

    std::int64_t latency;
    std::string mediationRequestId;
    std::string adPlatformId;
};

}  // namespace

void MediationAdsController::InitializeBeforeLoading() {
    AdsControllerBase::InitializeBeforeLoading();
    _mediation.initialized.Subscribe(life, [this] { OnSdkInitialized(); });
    LogInfo("The advertising is being initialised.");
    _mediation.Initialize(_config.sdk.adMediation.sdkKey);
    LoadInterstitialAd(_config.sdk.adMediation.interstitialAdUnit);
}

void MediationAdsController::OnSdkInitialized() {
    _isInitialized = true;
    _mediation.reported.Subscribe(life, [this](const AdReport& report) { OnReport(report); });
    LoadBoth();
}

// Loads the next video before anybody asks for it: at the start, and whenever one is over.
void MediationAdsController::LoadBoth() {
    _untilLoad.End();
    LoadRewardedAd(_config.sdk.adMediation.rewardedAdUnitId);
    LoadInterstitialAd(_config.sdk.adMediation.interstitialAdUnit);
}

struct MediationAdsController::Reaction {
    AdEvent event;
    EventAdFormat format;
    void (MediationAdsController::*react)(const AdReport&);
};

void MediationAdsController::OnReport(const AdReport& report) {
    using This = MediationAdsController;
    constexpr EventAdFormat rewarded = EventAdFormat::Rewarded;
    constexpr EventAdFormat interstitial = EventAdFormat::Interstitial;
    static constexpr Reaction reactions[] = {
        {AdEvent::Loaded, rewarded, &This::OnRewardedAdLoaded},
        {AdEvent::LoadFailed, rewarded, &This::OnRewardedAdFailed},
        {AdEvent::DisplayFailed, rewarded, &This::OnAdFailedToDisplay},
        {AdEvent::Hidden, rewarded, &This::OnAdDismissed},
        {AdEvent::Rewarded, rewarded, &This::OnRewardedAdReceivedReward},
        {AdEvent::RevenuePaid, rewarded, &This::OnAdRevenuePaid},
        {AdEvent::Loaded, interstitial, &This::OnInterstitialAdLoaded},
        {AdEvent::LoadFailed, interstitial, &This::OnInterstitialAdFailed},
        {AdEvent::DisplayFailed, interstitial, &This::OnAdFailedToDisplay},
        {AdEvent::Clicked, interstitial, &This::OnAdClicked},
        {AdEvent::Hidden, interstitial, &This::OnInterstitialAdDismissed},
        {AdEvent::Hidden, interstitial, &This::OnAdDismissed},
        {AdEvent::Displayed, interstitial, &This::OnAdSeen},
        {AdEvent::RevenuePaid, interstitial, &This::OnAdRevenuePaid},
    };
    for (const Reaction& reaction : reactions) {
        if (reaction.event == report.event && reaction.format == report.format) {
            (this->*reaction.react)(report);
        }
    }
}

void MediationAdsController::LoadRewardedAd(std::string adUnitId) {
    _loadedAdsUnitId = std::move(adUnitId);
    LogInfo("LoadGeneralRewardedAd: " + _loadedAdsUnitId);
    _mediation.Load(EventAdFormat::Rewarded, _loadedAdsUnitId);
    StartRequestTimeout();
}

void MediationAdsController::LoadInterstitialAd(std::string adUnitId) {
    _mediation.Load(EventAdFormat::Interstitial, adUnitId);
}

void MediationAdsController::OnRewardedAdLoaded(const AdReport& report) {
    StopRequestTimeout();
    _loadedAdLatency = report.latency;
    rewardedVideoStateChanged.Raise(true);
}

void MediationAdsController::OnRewardedAdFailed(const AdReport& report) {
    RetryRewarded(report.unit);
    rewardedVideoStateChanged.Raise(false);
}

void MediationAdsController::OnInterstitialAdFailed(const AdReport&) { RetryInterstitial(); }

Promise<> MediationAdsController::RetryRewarded(std::string adUnitId) {
    co_await GetClock().Real(retryDelay);
    if (adUnitId == _loadedAdsUnitId) {  // else another one is wanted by now
        LoadRewardedAd(adUnitId);
    }
}

Promise<> MediationAdsController::RetryInterstitial() {
    co_await GetClock().Real(retryDelay);
    LoadInterstitialAd(_config.sdk.adMediation.interstitialAdUnit);
}

void MediationAdsController::OnAdFailedToDisplay(const AdReport& report) {
    LoadBoth();
    DoAdsFailed({IdPlace(), report.error, report.errorCode, report.network, report.format});
    EndShow();
}

void MediationAdsController::OnInterstitialAdDismissed(const AdReport& report) {
    DoAdsClosed(EventAdFormat::Interstitial);
    LoadInterstitialAd(report.unit);
}

void MediationAdsController::OnAdDismissed(const AdReport& report) {
    DoAdsClosed(report.format);
    LoadBoth();
    EndShow();
}

// The player gets the reward for a video.
void MediationAdsController::OnRewardedAdReceivedReward(const AdReport& report) {
    OnAdSeen(report);
    if (std::optional<Deferred<>> shown = std::exchange(_showAsync, {})) {
        shown->Complete();
    }
}

void MediationAdsController::OnAdSeen(const AdReport& report) {
    const auto shown = _shownAds.find(report.unit);
    DoAdsSuccess({.paid = {IdPlace(), report.network, report.revenue, "USD"},
                  .adUnitId = report.unit,
                  .format = report.format,
                  .adId = shown == _shownAds.end() ? "" : shown->second});
}

void MediationAdsController::OnAdRevenuePaid(const AdReport& report) {
    DoAdRevenuePaid({IdPlace(), report.network, report.revenue, "USD"});
}

// Whether a video has been loaded, so that the buttons that offer one aren't grey.
bool MediationAdsController::IsAvailableAds() {
    return _isInitialized && _mediation.IsReady(EventAdFormat::Rewarded, _loadedAdsUnitId);
}

Promise<> MediationAdsController::ShowRewardedAd() {
    if (_showAsync) {
        LogError("Another ads already active - cancelling previous ads!");
        EndShow();
    }
    if (!IsAvailableAds()) {
        return NoAds();
    }
    const Promise<> shown = BeginShow();
    const std::string data = S2SCustomData(Announce(EventAdFormat::Rewarded, _loadedAdsUnitId));
    LogInfo("AdsController S2S data: " + data);
    _mediation.Show(EventAdFormat::Rewarded, _loadedAdsUnitId, data);
    DelayQuestAds();
    return shown;
}

Promise<> MediationAdsController::ShowInterstitialAd() {
    const std::string& unit = _config.sdk.adMediation.interstitialAdUnit;
    if (!_mediation.IsReady(EventAdFormat::Interstitial, unit)) {
        return NoAds();
    }
    EndShow();
    _mediation.Show(EventAdFormat::Interstitial, unit, std::to_string(_loadedAdLatency));
    const Promise<> shown = BeginShow();
    Announce(EventAdFormat::Interstitial, unit);
    return shown;
}

Promise<> MediationAdsController::BeginShow() {
    StopRequestTimeout();
    LoadInTime(_untilLoad.Begin(life));
    return _showAsync.emplace().Get();
}

// A video that never reports its end doesn't hold up the next one. If it ends later, it still counts.
Promise<> MediationAdsController::LoadInTime(Lifetime&) {
    co_await GetClock().Real(economy::longestVideo);
    LoadBoth();
}

void MediationAdsController::EndShow() {
    if (std::optional<Deferred<>> shown = std::exchange(_showAsync, {})) {
        shown->Fail(economy::AdsFailedException());
    }
}

std::string MediationAdsController::Announce(EventAdFormat format, const std::string& adUnitId) {
    const std::string adId = NewUuid();
    _shownAds[adUnitId] = adId;
    adsStart.Raise({IdPlace(), format, adId});
    return adId;
}

std::string MediationAdsController::S2SCustomData(const std::string& adId) const {
    const CustomData data{_loadedAdLatency, GetPreferences().Text("SegmentationRequestId"), adId};
    return WriteJson({}, data);
}

}  // namespace services

template<>
Type Describe<services::MediationAdsController>() {
    using namespace services;
    return Class<MediationAdsController>("Services.MediationAdsController")
        .Is<economy::IAdsController>()
        .Needs<Lifetime, Clock, Preferences, world::EcsWorlds, Maybe<sdk::IPlatformSDK>,
               shell::GameGlobalConfig, IMediation>();
}
