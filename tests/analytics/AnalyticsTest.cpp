#include "../economy/Finance.h"
#include "analytics/AnalyticsController.h"
#include "analytics/AnalyticsTimerService.h"
#include "definitions/Buildings.h"
#include "economy/IAdsController.h"
#include "economy/IInappController.h"
#include "engine/device/FakeDevice.h"
#include "engine/device/Web.h"
#include "foundation/TimeCheatPrevention.h"
#include "shop/IShopCatalogue.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"

#include <gmock/gmock.h>

using analytics::AnalyticsController;
using analytics::AnalyticsTimerService;
using economy::Notes;

namespace {

using Text = const std::string&;

// Writes down what it is told.
struct Recorder final : sdk::IAnalyticsReporter {
    void TrackNewLevel(int level) override { Note("new level", level); }
    void TrackRevenue(const Revenue& paid) override { Note("paid " + paid.transactionId, paid.playerLevel); }
    void TrackSessionStart(double gems, const BigInt&) override { Note("session", int(gems)); }
    void CountShowedAds(int ads, const std::optional<Duration>&) override { Note("ads", ads); }
    void EventAdsStartShow(float waited, Text place, Text levelType, economy::EventAdFormat, Text) override {
        Note(place + " in " + levelType, int(waited));
    }
    void ReportPlayerProgress(Text level,
                              const std::vector<std::pair<std::string, std::string>>& report) override {
        lines.push_back("level " + level);
        for (const auto& [name, value] : report) {
            lines.push_back(name + " " + value);
        }
    }
    void EventFirst60MTimer(int minute, int session) override {
        Note("minute " + std::to_string(minute), session);
    }
    void EventEach24HTimer(int day, int minutes, int sessions) override {
        Note("day " + std::to_string(day) + " after " + std::to_string(minutes) + " minutes", sessions);
    }

    void Note(const std::string& what, int number) { lines.push_back(what + " " + std::to_string(number)); }
    Notes Take() { return std::exchange(lines, {}); }

    Notes lines;
};

struct Broken final : sdk::IAnalyticsReporter {
    void TrackNewLevel(int) override { throw std::runtime_error("no connection"); }
};

struct NoAds final : economy::IAdsController {
    void InitializeBeforeLoading() override {}
    Promise<> Initialize() override { return {}; }
    void SetPlaceId(std::string) override {}
    bool HasVideos() const override { return false; }
    bool IsAvailableAds() override { return false; }
    Promise<> ShowRewardedAd() override { return {}; }
    void LoadRewardedAd(std::string) override {}
    bool IsQuestAdsAvailable() const override { return false; }
    Promise<> ShowQuestAds(std::string) override { return {}; }
};

struct EmptyShop final : shop::IShopCatalogue {
    std::vector<const definitions::ShopItemModel*> ShopItems() const override { return {}; }
};

}  // namespace

template<>
Type Describe<Recorder>() {
    return Class<Recorder>("Test.Recorder").Is<sdk::IAnalyticsReporter>();
}
template<>
Type Describe<Broken>() {
    return Class<Broken>("Test.Broken").Is<sdk::IAnalyticsReporter>();
}
template<>
Type Describe<NoAds>() {
    return Class<NoAds>("Test.NoAds").Is<economy::IAdsController>();
}
template<>
Type Describe<EmptyShop>() {
    return Class<EmptyShop>("Test.EmptyShop").Is<shop::IShopCatalogue>();
}

namespace {

struct Outdoors {
    FakeDevice device;
    Web web;
};

class Analytics : protected Outdoors, public economy::FinanceTest {
protected:
    Analytics()
        : FinanceTest(TypeList()
                          .Add<Broken, Recorder, NoAds, EmptyShop, foundation::TimeCheatPrevention>()
                          .Add<AnalyticsTimerService, AnalyticsController>(),
                      [this](Scope& application) { application.Give<IDevice>(device).Give(web); }) {}

    void Play(double seconds) {
        for (double left = seconds; left > 0; left -= 1) {
            deviceClock.Pass(1);
            clock.Step(1);
            scope.Tick(1);
        }
    }
    void LeaveFor(double seconds) {
        time.ApplicationPaused(true);
        deviceClock.Pass(seconds);
        time.ApplicationPaused(false);
    }

    Notes Told() { return recorder.Take(); }

    Recorder& recorder = scope.Get<Recorder>();
    AnalyticsController& analytics = scope.Get<AnalyticsController>();
    AnalyticsTimerService& time = scope.Get<AnalyticsTimerService>();
};

TEST_F(Analytics, CountMinutesSessionsAndDays) {
    analytics.Initialize();
    Play(90);
    deviceClock.Pass(600);  // the device sleeps
    EXPECT_EQ(Told(), Notes{"minute 1 1"});
    LeaveFor(299);
    Play(29);
    EXPECT_EQ(Told(), Notes());
    Play(1);
    EXPECT_EQ(Told(), Notes{"minute 2 1"});
    LeaveFor(300);
    EXPECT_EQ(time.SessionNum(), 2);
    background.Finish();
    EXPECT_THAT(temp.folder.Read("preferences.csv").value_or(""), testing::HasSubstr("totalTime,text,120"));
    LeaveFor(3 * 86400 + 3000);
    LeaveFor(3600);
    EXPECT_EQ(Told(), Notes{"day 3 after 2 minutes 3"});
    Play(3600);
    EXPECT_EQ(Told().size(), 57u);  // up to the 59th

    time.CheatReset();
    EXPECT_EQ(time.SessionNum(), 0);
    EXPECT_FALSE(preferences.Has("AnalyticsTimerService.totalTime"));
}

TEST_F(Analytics, TellEverybodyThoughOneFails) {
    LogCapture log;
    analytics.SetCurrentNumberLevel(1);
    EXPECT_EQ(Told(), Notes{"new level 1"});
    const std::vector<std::string> lines = log.Take();
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_THAT(lines[0], testing::HasSubstr("no connection"));
}

TEST_F(Analytics, TellSomeThingsOnlyOnce) {
    LogCapture log;
    const economy::ResultPurchase paid{.productId = "gems", .transactionId = "a"};
    economy::ResultPurchase restored{.productId = "gems", .transactionId = "b"};
    restored.isRestored = true;
    Game().Replace<world::HardCurrency>(7.);
    for (int time = 0; time < 2; ++time) {
        analytics.SetCurrentNumberLevel(1);
        analytics.TrackSessionStart();
        analytics.CountShowedAds(3);
        analytics.ResultInAppPurchase(paid);
        analytics.ResultInAppPurchase(restored);
    }
    analytics.CountShowedAds(2);
    EXPECT_EQ(Told(), (Notes{"new level 1", "session 7", "ads 3", "paid a 1"}));
}

TEST_F(Analytics, TellHowLongAVideoTookToLoad) {
    analytics.EventAdsChangeAvailableShow(false);
    Play(5);
    analytics.EventAdsChangeAvailableShow(true);
    Play(5);
    const economy::AdStart ad{"Chest", economy::EventAdFormat::Rewarded, ""};
    analytics.EventAdsStartShow(ad);
    analytics.EventAdsStartShow(ad);
    EXPECT_EQ(Told(), (Notes{"Chest in Campaign 5", "Chest in Campaign 0"}));
}

TEST_F(Analytics, TellWhichBuildingsThereAre) {
    LogCapture log;
    analytics.SetCurrentNumberLevel(1);
    Told();
    definitions::BusinessBuildingModel farm;
    farm.viewName = "Milk_farm";
    const Entity building = Game().Create();
    building.Add<world::BuildingDefinition>(&farm);
    building.Add<world::BuildingNumber>(2);
    building.Add<world::AutomationManager>("Milk_Animal", 1);
    building.Set<world::Opened>(true);
    analytics.OpenFarm(2);
    building.Set<world::Automation>(true);
    analytics.AutomateFarm(2);
    EXPECT_EQ(Told(), (Notes{"level 1", R"(farmstate [{"Milk":"2"}])", "level 1",
                             R"(farmstate [{"Milk":"2"}])", R"(managerstate [{"Milk_Animal":"2"}])"}));
}

}  // namespace
