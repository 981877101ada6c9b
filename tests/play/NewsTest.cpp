#include "Player.h"
#include "Town.h"
#include "definitions/Rewards.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Log.h"
#include "engine/stage/Loop.h"
#include "towns/ChangeLevelController.h"
#include "world/Buildings.h"
#include "world/Chests.h"
#include "world/Infrastructure.h"
#include "world/Player.h"

#include <gtest/gtest.h>

using namespace definitions;

namespace {

void HandOver(play::Session& run, Reward reward) {
    run.Get<economy::IPurchaseTracker>().Grant({.reward = std::move(reward)});
}

Reward ClosedChest(RewardList contents) {
    auto pack = std::make_shared<PackReward>();
    pack->chestViewId = "chest_1";
    pack->rewards = std::move(contents);
    return pack;
}

Reward HelperCards(const char* manager, int count) {
    return std::make_shared<ManagersCardReward>(count, manager);
}

// Opens all chests. Returns what the player is told after them.
std::string ReadAfterChests(play::Session& run) {
    play::Player player(run);
    for (int i = 0; i < 60 && !player.Sees("NoticeReward"); ++i) {
        run.Play(.5);
        for (const char* button : {"Chest/openChestButton", "Chest/collectButton"}) {
            if (player.Sees(button)) {
                run.engine.loop.Tap(button);
            }
        }
    }
    return player.Read("NoticeReward/itemName");
}

TEST(News, OfNewToolsComeAtEachStartUntilTheyAreRead) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        HandOver(run, ClosedChest({HelperCards("Barn_Device", 2), HelperCards("Train_Device", 1)}));
        HandOver(run, ClosedChest({HelperCards("Barn_Device", 3)}));
        run.Play(1);
        run.Close();
    }
    for (const bool isRead : {false, true}) {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_EQ(ReadAfterChests(run), "They help all over town!");
        if (isRead) {
            run.Play(1);
            play::Player(run).Tap("NoticeReward/button");
        }
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(ReadAfterChests(run), "");
}

TEST(News, OfAnEventsHelperWaitForItsTown) {
    constexpr int mistyMeadows = 201;
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(mistyMeadows);
        ASSERT_TRUE(run.ToFarm());
        HandOver(run, ClosedChest({HelperCards("MV_Barn_Manager", 1)}));
        run.Play(1);
        run.Close();
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(ReadAfterChests(run), "");
    run.Get<towns::ChangeLevelController>().SwitchToLevel(mistyMeadows);
    run.Play(.1);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(ReadAfterChests(run), "Misty Gus wants to run the Barn!");
}

// Such an event may have come with a save of another version.
TEST(News, OfHelpersComeDuringAnEventThatNobodyKnows) {
    play::Town town;
    town.Game().Replace<world::CurrentThematicEvent>(world::ThematicEventStateType::Started, "Harvest", 299,
                                                     DateTime(), Duration::Seconds(1e9), false);
    HandOver(town, ClosedChest({HelperCards("Barn_Manager", 1)}));
    EXPECT_EQ(ReadAfterChests(town), "Gus wants to run the Barn!");
}

TEST(News, OfATimeSkipSayWhatItBroughtElsewhere) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(101);
        ASSERT_TRUE(run.ToFarm());
        run.Game().Replace<world::SummaryIncome>(10.);
        HandOver(run, std::make_shared<IdleTimeReward>(200));
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Play(2);
    EXPECT_EQ(play::Player(run).Read("TimeRewindFx/rewardText"), "<sprite name=soft> 2000");
}

TEST(News, LeaveOutMissingRewards) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Game().Replace<world::UnseenRewards>(RewardList{
            ClosedChest({nullptr}), ClosedChest({nullptr, std::make_shared<HardCurrencyReward>(7)})});
        run.Close();
    }
    const LogCapture log;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Play(1.5);
    run.engine.loop.Tap("Chest/openChestButton");
    run.Play(2);
    EXPECT_EQ(play::Player(run).Read("Chest/amountText"), "x7");
}

}  // namespace
