#include "economy/IAdsController.h"
#include "engine/core/Clock.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "engine/device/Background.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "sdk/Config.h"
#include "sdk/IPlatformSDK.h"
#include "services/IMediation.h"
#include "services/MediationAdsController.h"
#include "shell/GameGlobalConfig.h"
#include "world/EcsWorlds.h"

#include <gtest/gtest.h>

using economy::EventAdFormat;
using services::AdEvent;

namespace {

using Notes = std::vector<std::string>;

class FakeMediation final : public services::IMediation {
public:
    void Initialize(const std::string&) override {}
    void Load(EventAdFormat, const std::string& unit) override { notes.push_back("load " + unit); }
    bool IsReady(EventAdFormat, const std::string&) const override { return isReady; }
    void Show(EventAdFormat, const std::string& unit, const std::string&) override {
        notes.push_back("show " + unit);
    }
    void Tell(AdEvent event, EventAdFormat format) {
        reported.Raise({event, format, format == EventAdFormat::Rewarded ? "video" : "quest"});
    }

    bool isReady = true;
    Notes notes;
};

class FakeSDK final : public sdk::IPlatformSDK {
public:
    Promise<> Initialize() override { return {}; }
    const sdk::Config* GetConfig() const override { return &*config; }
    Promise<bool> IsOutdated() override { return false; }
    void TrackGameLoadFinish() override {}

    std::optional<sdk::Config> config = sdk::Config::Read(
        R"({"calver": "c1__b2", "blocks": [{"type": "ads", "block_configs": [{"name": "InterstitialParameters",
            "json_config": "{\"InterstitialParameters\": {\"Enabled\": true, \"DelayTimerSec\": 30, )"
        R"(\"DelayRewardedTimerSec\": 60}}"}]}]})");
};

class Ads : public testing::Test {
protected:
    Ads() {
        ads.InitializeBeforeLoading();
        mediation.initialized.Raise();
        mediation.notes.clear();
        ads.rewardedVideoStateChanged.Subscribe(life, [this](bool is) { Note(is ? "video" : "no video"); });
        ads.adsSuccess.Subscribe(life,
                                 [this](const economy::AdSuccess& ad) { Note("seen", ad.paid.placeId); });
        ads.adsClosed.Subscribe(life, [this](EventAdFormat) { Note("closed"); });
        ads.adsTimeout.Subscribe(life,
                                 [this](float seconds) { Note("waited", std::to_string(int(seconds))); });
    }
    ~Ads() override { EndFrame(); }

    economy::IAdsController& Make() {
        config.sdk.adMediation = {.rewardedAdUnitId = "video", .interstitialAdUnit = "quest"};
        scope.Give(clock).Give(preferences).Give(worlds).Give(config);
        scope.Give<sdk::IPlatformSDK>(sdk).Give<services::IMediation>(mediation);
        scope.Add<services::MediationAdsController>().Start();
        return scope.Get<economy::IAdsController>();
    }

    void Note(const std::string& what, const std::string& more = "") {
        mediation.notes.push_back(more.empty() ? what : what + " " + more);
    }
    Notes Take() { return std::exchange(mediation.notes, {}); }

    void Play(double seconds, float timeScale = 1) {
        for (double left = seconds; left > 0; --left) {
            clock.Step(1, timeScale);
            scope.Tick(timeScale);
        }
    }

    LogCapture log;
    TempFolder temp;
    Background background;
    Clock clock;
    Preferences preferences{temp.folder, background, clock};
    world::EcsWorlds worlds;
    shell::GameGlobalConfig config;
    FakeSDK sdk;
    FakeMediation mediation;
    Scope scope{"the application"};
    economy::IAdsController& ads = Make();
    Lifetime life;
};

TEST_F(Ads, PayForAVideoThatWasWatched) {
    ads.SetPlaceId("Boost");
    const Promise<> watched = ads.ShowRewardedAd();
    mediation.Tell(AdEvent::Rewarded, EventAdFormat::Rewarded);
    EXPECT_TRUE(watched.Done());
    mediation.Tell(AdEvent::Hidden, EventAdFormat::Rewarded);
    EXPECT_EQ(Take(), (Notes{"show video", "seen Boost", "closed", "load video", "load quest"}));

    const Promise<> left = ads.ShowRewardedAd();
    mediation.Tell(AdEvent::Hidden, EventAdFormat::Rewarded);
    EXPECT_EQ(TextOf(left.Error()), "User cancelled");

    const Promise<> replaced = ads.ShowRewardedAd();
    const Promise<> next = ads.ShowRewardedAd();
    EXPECT_EQ(TextOf(replaced.Error()), "User cancelled");
    EXPECT_TRUE(next.Pending());

    mediation.isReady = false;
    EXPECT_EQ(TextOf(ads.ShowRewardedAd().Error()), "No ads available!");
}

TEST_F(Ads, AskAgainUntilThereIsAVideo) {
    int refusals = 0;
    Notes others;
    for (int second = 0; second < 60; ++second) {
        for (const std::string& note : Take()) {
            if (note == "load video") {
                mediation.Tell(AdEvent::LoadFailed, EventAdFormat::Rewarded);
            } else if (note == "no video") {
                ++refusals;
            } else {
                others.push_back(note);
            }
        }
        Play(1, 0);
        if (second == 0) {
            mediation.Tell(AdEvent::LoadFailed, EventAdFormat::Rewarded);
        }
    }
    EXPECT_NEAR(refusals, 17, 3);
    EXPECT_EQ(others, Notes{"waited 20"});
    mediation.Tell(AdEvent::Loaded, EventAdFormat::Rewarded);
    EXPECT_EQ(Take().back(), "video");
}

TEST_F(Ads, AskAgainOnlyForTheUnitThatIsWanted) {
    mediation.Tell(AdEvent::LoadFailed, EventAdFormat::Rewarded);
    ads.LoadRewardedAd("another");
    Take();
    Play(4);
    EXPECT_EQ(Take(), Notes{}) << "the other one may be there already";
}

TEST_F(Ads, GoOnAfterAVideoThatNeverEnds) {
    const Promise<> silent = ads.ShowRewardedAd();
    Play(economy::longestVideo + 1);
    EXPECT_EQ(Take(), (Notes{"show video", "load video", "load quest"}));
    mediation.Tell(AdEvent::Rewarded, EventAdFormat::Rewarded);
    EXPECT_TRUE(silent.Done());

    ads.ShowRewardedAd();
    mediation.Tell(AdEvent::Rewarded, EventAdFormat::Rewarded);
    Take();
    Play(economy::longestVideo + 1);
    EXPECT_EQ(Take(), (Notes{"load video", "load quest"})) << "it paid, but was never closed";
}

TEST_F(Ads, InterruptPlayersOnlyAfterADelay) {
    ads.ShowRewardedAd();
    mediation.Tell(AdEvent::Rewarded, EventAdFormat::Rewarded);
    mediation.Tell(AdEvent::Hidden, EventAdFormat::Rewarded);
    Play(59);
    EXPECT_TRUE(ads.ShowQuestAds("after_chest").Cancelled());
    Play(2);
    Take();
    const Promise<> shown = ads.ShowQuestAds("after_chest");
    mediation.Tell(AdEvent::Hidden, EventAdFormat::Interstitial);
    EXPECT_TRUE(shown.Failed());
    EXPECT_EQ(Take(), (Notes{"show quest", "closed", "load quest", "closed", "load video", "load quest"}));
    EXPECT_TRUE(ads.ShowQuestAds("after_chest").Cancelled());
    Play(30);
    worlds.news.noAdsPurchasedChanged.Raise(true);
    EXPECT_TRUE(ads.ShowQuestAds("after_chest").Cancelled());
}

}  // namespace
