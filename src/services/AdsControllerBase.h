#pragma once

#include "economy/IAdsController.h"
#include "engine/core/Needs.h"
#include "engine/core/Turns.h"

#include <optional>

class Clock;
class Preferences;

namespace sdk {
class IPlatformSDK;
struct InterstitialParameters;
}  // namespace sdk
namespace world {
class EcsWorlds;
}

namespace services {

// What the advertising of every build has in common: how often full-screen ads (interstitials) interrupt the
// player, and when a video that doesn't load is reported.
class AdsControllerBase : public economy::IAdsController, public ITick {
public:
    AdsControllerBase(Lifetime& scopeLife, Clock& clock, const Preferences& preferences,
                      world::EcsWorlds& worlds, Maybe<sdk::IPlatformSDK> sdk)
        : life(scopeLife), _clock(clock), _preferences(preferences), _worlds(worlds), _sdk(sdk) {}

    void InitializeBeforeLoading() override;
    Promise<> Initialize() override { return {}; }
    void SetPlaceId(std::string id) override { _idPlace = std::move(id); }
    bool HasVideos() const override { return true; }
    bool IsQuestAdsAvailable() const override;
    Promise<> ShowQuestAds(std::string place) override;

    void OnTick(float seconds) override;

    Lifetime& life;

protected:
    // After this long, statistics hear of a video that doesn't load. Players don't wait for it: buttons that
    // offer one are grey while none is loaded.
    static constexpr float adsTimeoutLimitSec = 20;

    virtual Promise<> ShowInterstitialAd() = 0;
    virtual void LoadInterstitialAd(std::string adUnitId) = 0;

    static Promise<> NoAds();  // a show that failed because there is no ad
    void StartRequestTimeout();
    void StopRequestTimeout();
    void DelayQuestAds();  // because a video was asked for

    void DoAdsFailed(const economy::AdFailure& failure);
    void DoAdsSuccess(const economy::AdSuccess& success);
    void DoAdRevenuePaid(const economy::AdRevenue& revenue);
    void DoAdsClosed(economy::EventAdFormat format);

    Clock& GetClock() const { return _clock; }
    const Preferences& GetPreferences() const { return _preferences; }
    const std::string& IdPlace() const { return _idPlace; }

private:
    const sdk::InterstitialParameters* Remote() const;  // null until the configuration has come

    Clock& _clock;
    const Preferences& _preferences;
    world::EcsWorlds& _worlds;
    Maybe<sdk::IPlatformSDK> _sdk;

    std::string _idPlace;
    std::optional<float> _adsRequestTimeout;  // what is left of it
    bool _timeoutSent = false;                // for this wait
    bool _isNoAdsPurchased = false;
    float _questAdsDelayTime = 0;
    float _rewardedAdsDelayTime = 0;
};

}  // namespace services
