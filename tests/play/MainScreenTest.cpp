#include "Player.h"
#include "Town.h"
#include "definitions/Prices.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Log.h"
#include "notices/RewardNoticeController.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <gmock/gmock.h>

namespace {

class MainScreenTest : public testing::Test, protected play::Town {
protected:
    MainScreenTest() { Play(1); }

    int Pluses() {
        int seen = 0;
        for (const char* counter : {"soft", "hard", "pie"}) {
            seen += engine.loop.Require("mainScreen/" + std::string(counter) + "/plusBtn").ActiveSelf();
        }
        return seen;
    }

    // How far the valley follows a finger.
    float Push(Vec2 from) {
        const float before = engine.loop.cameras.world.position.y;
        engine.loop.Layout();
        engine.loop.touch.Down(0, from, engine.loop.InSight());
        engine.loop.touch.Move(0, from - Vec2{0, 100});
        Play(.1);
        engine.loop.touch.Up(0, engine.loop.InSight());
        engine.loop.touch.EndFrame(.1f);
        return engine.loop.cameras.world.position.y - before;
    }
};

TEST_F(MainScreenTest, TheValleyIsDraggedOnlyByItsFreeGround) {
    for (const int farm : {2, 3}) {  // without them everything is in sight
        world::GetBuildingEntity(Game(), farm).Set<world::Opened>(true);
        world::GetBuildingEntity(Game(), farm).Set<world::Closed>(false);
    }
    Play(5);
    play::Player(*this).ReadNews();
    engine.loop.Layout();
    const Vec2 button = engine.loop.cameras.world.WorldToScreen(
        engine.loop.Require("slot1/buildingUpgradeView/button").WorldPosition());
    EXPECT_EQ(Push(button), 0);
    EXPECT_GT(Push({270, 300}), 1);
    Play(2);
    Get<notices::RewardNoticeController>().AddToQueue(economy::AdsBoosterNoticeRewardModel{2});
    Play(.5);
    EXPECT_EQ(Push({270, 300}), 0);
}

TEST_F(MainScreenTest, MusicAndSoundAreOnUntilThePlayerSwitchesThemOff) {
    EXPECT_TRUE(Game().Has<world::MusicEnabled>() && Game().Has<world::SoundEnabled>());
    Game().Set<world::MusicEnabled>(false);
    LeaveFor(2);
    ASSERT_TRUE(ToFarm());
    EXPECT_TRUE(!Game().Has<world::MusicEnabled>() && Game().Has<world::SoundEnabled>());
}

TEST_F(MainScreenTest, PlayersWhoCannotPayAreToldAndComeBackToTheFarm) {
    Game().Replace<world::HardCurrency>(100.);
    LogCapture log;
    const Promise<economy::Deal> payment = Get<economy::IPurchaseTracker>().Buy(
        {.prices = {std::make_shared<definitions::HardCurrencyPrice>(150)}});
    Play(.5);
    EXPECT_EQ(engine.loop.Text("NoticeDontEnoughHard/description"), "You need <sprite name=hard> 50 more");
    EXPECT_TRUE(payment.Pending());
    EXPECT_TRUE(engine.loop.Tap("NoticeDontEnoughHard/close").hit);
    Play(.5);
    EXPECT_EQ(payment.Value(), economy::Deal::Refused);
    EXPECT_EQ(Game().Get<world::HardCurrency>().value, 100);
    EXPECT_THAT(log.Take(), testing::Not(testing::Contains(testing::StartsWith("E"))));
}

TEST_F(MainScreenTest, ThePlusesAreThereWhenNothingLiesOverTheFarm) {
    EXPECT_EQ(Pluses(), 3);
    auto& notices = Get<notices::RewardNoticeController>();
    notices.AddToQueue(economy::AdsBoosterNoticeRewardModel{2});
    EXPECT_EQ(Pluses(), 0);
    notices.ClearQueue();
    EXPECT_EQ(Pluses(), 3);
}

}  // namespace
