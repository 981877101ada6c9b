#include "Town.h"
#include "definitions/Prices.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/Log.h"
#include "shop/RewardNoticeController.h"
#include "world/Player.h"

#include <gmock/gmock.h>

namespace {

class MainScreenTest : public testing::Test, protected play::Town {
protected:
    MainScreenTest() { Play(1); }

    int Pluses() {
        int seen = 0;
        for (const char* counter : {"soft", "hard", "pie"}) {
            seen += engine.loop.Find("mainScreen/" + std::string(counter) + "/plusBtn")->ActiveSelf();
        }
        return seen;
    }
};

TEST_F(MainScreenTest, WhoCannotPayIsToldAndComesBackToTheFarm) {
    Game().Replace<world::HardCurrency>(100.);
    LogCapture log;
    const Promise<> payment =
        Get<economy::IFinanceProcessor>().Process(std::make_shared<definitions::HardCurrencyPrice>(150));
    Play(.5);
    EXPECT_EQ(engine.loop.Text("NoticeDontEnoughHard/description"), "You need <sprite name=hard> 50 more");
    EXPECT_TRUE(payment.Pending());
    EXPECT_TRUE(engine.loop.Tap("NoticeDontEnoughHard/close").hit);
    Play(.5);
    EXPECT_TRUE(payment.Failed());
    EXPECT_EQ(Game().Get<world::HardCurrency>().value, 100);
    EXPECT_THAT(log.Take(), testing::Not(testing::Contains(testing::StartsWith("E"))));
}

TEST_F(MainScreenTest, ThePlusesAreThereWhenNothingLiesOverTheFarm) {
    EXPECT_EQ(Pluses(), 3);
    auto& notices = Get<shop::RewardNoticeController>();
    notices.AddToQueue(economy::AdsBoosterNoticeRewardModel{2});
    EXPECT_EQ(Pluses(), 0);
    notices.ClearQueue();
    EXPECT_EQ(Pluses(), 3);
}

}  // namespace
