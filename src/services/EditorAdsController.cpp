#include "economy/EventAdFormat.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/stage/Loop.h"
#include "services/AdsControllerBase.h"
#include "services/IEditorAdsView.h"

namespace services {

using economy::EventAdFormat;

// Lets developers say how each advertisement ends. The space key takes them all away, or brings them back.
class EditorAdsController final : public AdsControllerBase {
public:
    EditorAdsController(Lifetime& scopeLife, Clock& clock, const Preferences& preferences,
                        world::EcsWorlds& worlds, Maybe<sdk::IPlatformSDK> sdk, Loop& loop,
                        IEditorAdsView& view)
        : AdsControllerBase(scopeLife, clock, preferences, worlds, sdk), _view(view) {
        _view.completed.Subscribe(life, [this] { Complete(); });
        _view.rejected.Subscribe(life, [this] { Reject(); });
        loop.keyReleased.Subscribe(life, [this](char key) {
            if (key == ' ') {
                Toggle();
            }
        });
    }

    bool IsAvailableAds() override {
        StartRequestTimeout();
        if (isAvailableAds) {
            StopRequestTimeout();
        }
        return isAvailableAds;
    }
    Promise<> ShowRewardedAd() override { return Show(EventAdFormat::Rewarded); }
    void LoadRewardedAd(std::string) override {}

private:
    Promise<> ShowInterstitialAd() override { return Show(EventAdFormat::Interstitial); }
    void LoadInterstitialAd(std::string adUnitId) override { LoadRewardedAd(std::move(adUnitId)); }

    Promise<> Show(EventAdFormat format) {
        if (_showAsync) {
            LogError("Another ads already active - cancelling previous ads!");
            Fail();
        }
        if (!IsAvailableAds()) {
            return NoAds();
        }
        const Promise<> shown = _showAsync.emplace().Get();
        StopRequestTimeout();
        adsStart.Raise({IdPlace(), format, ""});
        _view.Show();
        return shown;
    }

    void Complete() {
        DoAdsSuccess({.paid = {IdPlace(), "editor", 1, "USD"},
                      .adUnitId = "editor",
                      .format = EventAdFormat::Rewarded,
                      .adId = ""});
        if (std::optional<Deferred<>> shown = std::exchange(_showAsync, {})) {
            shown->Complete();
        }
    }

    void Reject() {
        DoAdsFailed({IdPlace(), "-1", -1, "EditorAdsController", EventAdFormat::Rewarded});
        Fail();
    }

    void Fail() {
        if (std::optional<Deferred<>> shown = std::exchange(_showAsync, {})) {
            shown->Fail(economy::AdsFailedException());
        }
    }

    void Toggle() {
        isAvailableAds = !isAvailableAds;
        LogWarning(std::string("EditorAdsController: _isAvailableAds->") +
                   (isAvailableAds ? "True" : "False"));
        rewardedVideoStateChanged.Raise(isAvailableAds);
    }

    static inline bool isAvailableAds = true;  // kept for the next run of the game in this program

    IEditorAdsView& _view;
    std::optional<Deferred<>> _showAsync;
};

}  // namespace services

template<>
Type Describe<services::EditorAdsController>() {
    using namespace services;
    return Class<EditorAdsController>("Services.EditorAdsController")
        .Is<economy::IAdsController>()
        .Needs<Lifetime, Clock, Preferences, world::EcsWorlds, Maybe<sdk::IPlatformSDK>, Loop,
               IEditorAdsView>();
}
