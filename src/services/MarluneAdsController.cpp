#include "services/AdsControllerBase.h"

namespace services {

// The partner has no advertising yet.
class MarluneAdsController final : public AdsControllerBase {
public:
    using AdsControllerBase::AdsControllerBase;

    bool HasVideos() const override { return false; }
    bool IsAvailableAds() override { return false; }
    Promise<> ShowRewardedAd() override { return NoAds(); }
    void LoadRewardedAd(std::string) override {}

private:
    Promise<> ShowInterstitialAd() override { return {}; }
    void LoadInterstitialAd(std::string) override {}
};

}  // namespace services

template<>
Type Describe<services::MarluneAdsController>() {
    return Class<services::MarluneAdsController>("Services.MarluneAdsController")
        .Is<economy::IAdsController>()
        .Needs<Lifetime, Clock, Preferences, world::EcsWorlds, Maybe<sdk::IPlatformSDK>>();
}
