#include "Session.h"
#include "definitions/Chests.h"
#include "definitions/GlobalConstants.h"
#include "definitions/Rewards.h"
#include "economy/FinanceProcessor.h"
#include "economy/IAdsController.h"
#include "engine/core/Log.h"
#include "sdk/Config.h"
#include "sdk/IPlatformSDK.h"
#include "shell/DefinitionsHolder.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/Interruptions.h"
#include "world/Boosters.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace play;

namespace {

using Notes = std::vector<std::string>;

Notes Reminders(const Machine& machine) {
    Notes notes;
    for (const Notification& one : machine.notifications.Pending()) {
        notes.push_back(one.at.ToText().substr(8, 8) + " " + one.title);
    }
    return notes;
}

TEST(Services, RemindAbsentPlayersAtDecentHours) {
    Machine machine;
    machine.clock.now = *DateTime::Parse("2199-01-09T13:00:00Z");  // far ahead, so that no reminder is due
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto boost = [&run](float seconds) {
        const Entity booster = run.Game().Create();
        booster.Add<world::Booster>("", 2.f, seconds, true);
        booster.Add<world::Timer>(seconds, seconds);
    };
    boost(600);
    boost(1800);
    run.Game().Set<world::FreeChestByAds>(true);
    run.Game().EntityOf<world::FreeChestByAds>().Replace<world::GlobalTimer>(5400.f, 7200.f);
    machine.clock.now = *DateTime::Parse("2199-01-09T14:00:00Z");
    run.engine.loop.paused.Raise(true);
    EXPECT_EQ(Reminders(machine),
              (Notes{"09T14:30 Your coins are ready", "09T15:00 Your coins are ready", "09T15:30 Free chest!",
                     "10T09:00 The milk is ready", "10T10:00 The cart is waiting",
                     "10T22:00 The barn is full", "11T16:00 Your animals miss you"}));
    machine.clock.Pass(1600);
    run.engine.loop.paused.Raise(false);
    EXPECT_EQ(Reminders(machine).size(), 4u) << "no more of the coins that were collected";
    run.Play(3);
    run.engine.loop.paused.Raise(true);
    EXPECT_EQ(Reminders(machine).size(), 6u) << "the boost ends before any coins are earned";

    run.engine.loop.paused.Raise(false);
    machine.clock.now = *DateTime::Parse("2199-01-09T22:45:00Z");
    run.Play(3);
    run.engine.loop.paused.Raise(true);
    const Notes late = Reminders(machine);
    EXPECT_EQ(std::ranges::count(late, "10T09:00 Your coins are ready"), 1);
}

TEST(Services, AskOnceForARating) {
    Machine machine;
    machine.clock.now = *DateTime::Parse("2026-01-05T09:00:00Z");  // when no event introduces itself
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto open = [&run](int building) {
        world::GetBuildingEntity(run.Game(), building).Set<world::Opened>(true);
        run.Play(5);
        EXPECT_FALSE(run.engine.loop.Find("RateUs"));  // the new farm comes first
        for (int notices = 0; notices < 5 && run.engine.loop.Tap("NoticeReward/button").hit; ++notices) {
            run.Play(3);
        }
    };
    const int required =
        run.Get<shell::DefinitionsHolder>().Get<definitions::GlobalConstants>().rateUsWindowOpenBuilding;
    open(required);
    EXPECT_FALSE(run.engine.loop.Find("RateUs"));
    run.LeaveFor(3);
    ASSERT_TRUE(run.ToFarm());
    open(required);
    run.Game().Replace<world::DailyBonusProgress>(0, machine.clock.Now() + Duration::Seconds(86400));
    run.hasInterruptions = true;
    run.Play(states::Interruptions::pause, 1);
    EXPECT_FALSE(run.engine.loop.Find("RateUs"));  // there is no address to rate at
    machine.config.uris.rateUsUrlAndroid = "https://example.com/store";
    run.Play(states::Interruptions::pause, 1);
    EXPECT_TRUE(run.engine.loop.Tap("RateUs/rateBtn").hit);
    run.Play(1);
    EXPECT_EQ(machine.device.opened, "https://example.com/store");
    open(required - 1);
    run.Play(2 * states::Interruptions::pause, 1);
    EXPECT_FALSE(run.engine.loop.Find("RateUs"));
}

class TunedSDK final : public sdk::IPlatformSDK {
public:
    Promise<> Initialize() override { return {}; }
    const sdk::Config* GetConfig() const override { return &_config; }
    Promise<bool> IsOutdated() override { return isOutdated; }
    void TrackGameLoadFinish() override {}

    bool isOutdated = false;

private:
    sdk::Config _config = [] {
        sdk::Config config;
        config.interstitialParameters = {.enabled = true, .delayTimerSec = 30, .rankStart = 1};
        return config;
    }();
};

TEST(Services, SendPlayersWithAnOldVersionToTheStore) {
    Machine machine;
    TunedSDK sdk;
    sdk.isOutdated = true;
    machine.platform.sdk = &sdk;
    const LogCapture log;
    EXPECT_TRUE(Session(machine).ToFarm()) << "there is no store";
    machine.config.uris.rateUsUrlAndroid = "https://example.com/store";
    Session run(machine);
    run.Play(10);
    EXPECT_FALSE(run.HasLevel());
    EXPECT_TRUE(run.engine.loop.Tap("forceUpdateView/btUpdate").hit);
    EXPECT_EQ(machine.device.opened, "https://example.com/store");
}

TEST(Services, FindAVideoThatWasFetchedBefore) {
    Machine machine;
    Session run(machine);
    run.Play(2);
    auto& ads = run.game.Services().Get<economy::IAdsController>();
    Lifetime life;
    bool hasWaited = false;
    ads.adsTimeout.Subscribe(life, [&hasWaited](float) { hasWaited = true; });
    ads.LoadRewardedAd("another");
    run.Play(1);
    ads.LoadRewardedAd("");
    run.Play(25, 1);
    EXPECT_FALSE(hasWaited);
}

TEST(Services, AnnounceAVideoThatFollowsAChest) {
    Machine machine;
    TunedSDK sdk;
    machine.platform.sdk = &sdk;
    const LogCapture log;  // hides complaints about missing tables
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto chest = std::make_shared<definitions::ChestReward>(
        "Star chest", "chest_1",
        std::vector<std::shared_ptr<const definitions::ChestConditional>>{
            std::make_shared<definitions::RewardChestConditional>(
                definitions::RewardList{std::make_shared<definitions::HardCurrencyReward>(3)})});
    run.game.Services().Get<economy::FinanceProcessor>().Give(chest, {},
                                                              definitions::RewardViewOptions::ShowAds);
    run.Play(2);
    const Object* hint = run.engine.loop.Find("Chest/adText");
    EXPECT_TRUE(hint && hint->ActiveInHierarchy());
    EXPECT_TRUE(run.engine.loop.Tap("Chest/openChestButton").hit);
    run.Play(3);
    Lifetime life;
    bool startsOnFarm = false;
    run.game.Services().Get<economy::IAdsController>().adsStart.Subscribe(life, [&](const economy::AdStart&) {
        startsOnFarm = run.Get<states::GameStateMachine>().IsActive<states::CoreGameState>();
    });
    EXPECT_TRUE(run.engine.loop.Tap("Chest/collectButton").hit);
    run.Play(1);
    EXPECT_TRUE(startsOnFarm) << "or the farm turns the sound on during the video";
    EXPECT_TRUE(run.engine.loop.Tap("TestVideo/close").hit);
}

}  // namespace
