#pragma once

#include "engine/core/Phase.h"
#include "services/AdsControllerBase.h"
#include "services/IMediation.h"

#include <map>

namespace shell {
struct GameGlobalConfig;
}

namespace services {

// The advertising of the general build. Videos and the advertisements between quests take turns: there is
// never more than one.
class MediationAdsController final : public AdsControllerBase {
public:
    MediationAdsController(Lifetime& scopeLife, Clock& clock, const Preferences& preferences,
                           world::EcsWorlds& worlds, Maybe<sdk::IPlatformSDK> sdk,
                           const shell::GameGlobalConfig& config, IMediation& mediation)
        : AdsControllerBase(scopeLife, clock, preferences, worlds, sdk),
          _config(config),
          _mediation(mediation) {}

    void InitializeBeforeLoading() override;
    bool IsAvailableAds() override;
    Promise<> ShowRewardedAd() override;
    void LoadRewardedAd(std::string adUnitId) override;

private:
    struct Reaction;

    Promise<> ShowInterstitialAd() override;
    void LoadInterstitialAd(std::string adUnitId) override;

    void OnSdkInitialized();
    void OnReport(const AdReport& report);
    void OnRewardedAdLoaded(const AdReport& report);
    void OnRewardedAdFailed(const AdReport& report);
    void OnInterstitialAdLoaded(const AdReport& report) { _loadedAdLatency = report.latency; }
    void OnInterstitialAdFailed(const AdReport& report);
    void OnInterstitialAdDismissed(const AdReport& report);
    void OnAdClicked(const AdReport& report) { adsClicked.Raise(report.format); }
    void OnAdDismissed(const AdReport& report);
    void OnAdFailedToDisplay(const AdReport& report);
    void OnRewardedAdReceivedReward(const AdReport& report);
    void OnAdSeen(const AdReport& report);
    void OnAdRevenuePaid(const AdReport& report);

    Promise<> RetryRewarded(std::string adUnitId);
    Promise<> RetryInterstitial();
    void LoadBoth();

    Promise<> BeginShow();
    Promise<> LoadInTime(Lifetime& untilLoad);
    void EndShow();  // as failed, if one is going on
    std::string Announce(economy::EventAdFormat format, const std::string& adUnitId);
    std::string S2SCustomData(const std::string& adId) const;

    const shell::GameGlobalConfig& _config;
    IMediation& _mediation;

    std::string _loadedAdsUnitId;  // the one that was asked for last
    std::optional<Deferred<>> _showAsync;
    Phase _untilLoad;  // from the start of a video until the next is asked for
    bool _isInitialized = false;
    std::int64_t _loadedAdLatency = 0;
    std::map<std::string, std::string> _shownAds;  // by their units
};

}  // namespace services
