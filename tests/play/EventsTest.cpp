#include "Player.h"
#include "engine/stage/Loop.h"
#include "events/EnterSimpleRatingEventGameState.h"
#include "events/EventNews.h"
#include "events/FinalRewardRatingEventGameState.h"
#include "notices/RewardNoticeController.h"
#include "persistence/SerializationService.h"
#include "quests/GlobalQuestController.h"
#include "states/GameStateMachine.h"
#include "states/Interruptions.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

using State = world::ThematicEventStateType;

TEST(Events, ComeAndGoByTheTrustedClock) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T08:00:00Z");
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto expect = [&run](State state, const char* start) {
        const auto& event = run.Game().Get<world::CurrentThematicEvent>();
        EXPECT_EQ(event.state, state);
        EXPECT_EQ(event.startDate.ToText(), start);
    };
    expect(State::Available, "2026-12-25T09:00:00Z");
    machine.clock.now = *DateTime::Parse("2027-01-09T09:00:00Z");  // set by the player
    run.Play(2);
    expect(State::Available, "2026-12-25T09:00:00Z");
    machine.clock.Pass(3600);
    run.Play(2);
    expect(State::Started, "2026-12-25T09:00:00Z");
    machine.clock.Pass(3 * 86400);
    run.Play(4);  // nobody had entered it
    expect(State::Available, "2027-01-08T09:00:00Z");
}

constexpr int mistyMeadows = 201;

class Guest : public play::Player {
public:
    using play::Player::Player;

    void ComeToSecondCity() {
        ASSERT_TRUE(_run.ToFarm());
        _run.LeaveFor(2);
        ASSERT_TRUE(_run.ToFarm());
    }
    void LookAtEvent() {
        _run.Get<states::GameStateMachine>().Enter<events::EnterSimpleRatingEventGameState>();
        _run.Play(1);
    }
    void ComeToEvent() {
        ComeToSecondCity();
        LookAtEvent();
        Tap("EnterSimpleRatingEvent/startButton");
        ASSERT_TRUE(Arrive(mistyMeadows));
    }
    void WaitForInvitation() {
        _run.hasInterruptions = true;
        _run.Play(5);
        Tap("DailyBonus/claimButton", 3);
        TakeGifts(5);
        _run.Play(states::Interruptions::pause + 5, 1);
        _run.hasInterruptions = false;
    }
    void FinishQuests() {
        auto& quests = _run.Get<quests::GlobalQuestController>();
        for (quests::Quest* quest : quests.CurrentQuests()) {
            quests.Complete(*quest);
        }
    }
    void CollectQuests(int count) {
        auto& quests = _run.Get<quests::GlobalQuestController>();
        const auto& notices = _run.Get<notices::RewardNoticeController>();
        for (int i = 0; i < count; ++i) {
            quests::Quest& quest = *quests.CurrentQuests().front();
            quests.Complete(quest);
            quests.CollectCompletedReward(quest);
            TakeGifts(12);
            // The number of cards drawn is random.
            while (Sees("Chest") || notices.IsActive() || !notices.IsQueueEmpty()) {
                TakeGifts(1);
            }
        }
    }
    int Rank() { return _run.Game().Get<world::ThematicEventsRank>().currentRank; }
    State EventState() { return _run.Game().Get<world::CurrentThematicEvent>().state; }
};

TEST(Events, InviteOncePlayersWhoHaventLookedThemselves) {
    for (const bool hasLooked : {false, true}) {
        play::Machine machine;
        machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");  // it began an hour ago
        play::Session run(machine);
        Guest player(run);
        player.ComeToSecondCity();
        if (hasLooked) {
            player.LookAtEvent();
            player.Tap("EnterSimpleRatingEvent/close");
        }
        player.WaitForInvitation();
        EXPECT_EQ(player.Screen(), hasLooked ? "CoreGameState" : "EnterSimpleRatingEventGameState");
    }
}

TEST(Events, AreEntered) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");
    play::Session run(machine);
    Guest player(run);
    player.ComeToSecondCity();
    player.LookAtEvent();
    EXPECT_EQ(player.Read("EnterSimpleRatingEvent/timerValue"), "2d 22h");
    EXPECT_EQ(player.Read("EnterSimpleRatingEvent/reward3/rank"), "Rank 20");
    EXPECT_EQ(player.Read("EnterSimpleRatingEvent/startText"), "Enter");
    std::string started;
    run.Get<events::EventNews>().started.Subscribe(
        run.engine.life, [&](const std::string& id, int left) { started += id + std::to_string(left); });
    player.Tap("EnterSimpleRatingEvent/startButton");
    ASSERT_TRUE(player.Arrive(mistyMeadows));
    EXPECT_EQ(started, "Mistvale2");
    run.Play(1);
    EXPECT_EQ(player.Read("eventRank/rankNumber"), "1");
    EXPECT_TRUE(player.Sees("backToCampaignBtn"));
    player.LookAtEvent();
    EXPECT_EQ(player.Read("EnterSimpleRatingEvent/startText"), "Continue");
    player.Tap("EnterSimpleRatingEvent/startButton");
    player.CollectQuests(5);
    EXPECT_EQ(player.Rank(), 6);
    EXPECT_EQ(player.Read("eventRank/rankNumber"), "6");
    run.hasInterruptions = true;
    run.Play(2 * states::Interruptions::pause, 1);
    EXPECT_EQ(player.Screen(), "RankSimpleRatingEventGameState") << "the new rank shows itself";

    run.hasInterruptions = false;
    run.engine.loop.back.Raise();
    run.Play(1);
    player.Tap("backToCampaignBtn");
    player.Tap("ExitSimpleRatingEvent/exitButton");
    ASSERT_TRUE(player.Arrive(2));
    player.LookAtEvent();
    player.Tap("EnterSimpleRatingEvent/startButton");
    ASSERT_TRUE(player.Arrive(mistyMeadows));
    EXPECT_EQ(player.Rank(), 6) << "the event goes on at the same rank";
}

TEST(Events, TellRankAndPlaceAndLetThePlayerGo) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");
    play::Session run(machine);
    Guest player(run);
    player.ComeToEvent();
    player.CollectQuests(7);
    player.Tap("eventRank");
    EXPECT_EQ(player.Read("RankSimpleRatingEvent/currentRank"), "7");
    EXPECT_EQ(player.Read("RankSimpleRatingEvent/nextRank"), "Rank 8");
    EXPECT_EQ(player.Read("RankSimpleRatingEvent/progressStatus"), "0/2");
    player.Tap("RankSimpleRatingEvent/rankTab");
    EXPECT_EQ(player.Read("RankSimpleRatingEvent/tierPercent"), "Top 25%");
    player.FinishQuests();  // the player never claims them
    for (int i = 0; i < 2; ++i) {
        run.engine.loop.back.Raise();  // closes that window, and then the question whether to leave
        run.Play(1);
        player.Tap("backToCampaignBtn");
    }
    EXPECT_EQ(player.Read("ExitSimpleRatingEvent/timerValue"), "2d 22h");
    player.Tap("ExitSimpleRatingEvent/exitButton");
    ASSERT_TRUE(player.Arrive(2));
    run.Game().Replace<world::ThematicEventScore>(BigInt(160));
    machine.clock.Pass(12 * 86400);  // long after the event's end, which costs no place
    run.Play(3);
    EXPECT_EQ(player.Read("thematicEvent/eventText"), "Claim");
    player.Tap("thematicEvent/button");
    EXPECT_EQ(player.Screen(), "FinalRewardRatingEventGameState");
    EXPECT_EQ(player.Read("FinalRewardItem/rank"), "Top 25%");

    const double gems = player.Gems();
    player.Tap("FinalRewardSimpleRatingEvent/claimButton", 3);
    EXPECT_EQ(player.Screen(), "ChestRewardsGameState");
    EXPECT_GE(player.Gems(), gems + 7 + 10 + 13) << "for rank 8, too";
    EXPECT_EQ(player.EventState(), State::Available);  // the next event
    player.TakeGifts(30);
    EXPECT_EQ(player.Screen(), "CoreGameState");
    EXPECT_EQ(player.Town(), 2);
}

TEST(Events, SayThatNothingIsLeftToDo) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");
    play::Session run(machine);
    Guest player(run);
    player.ComeToEvent();
    std::vector<int> allButOne(41);
    std::iota(allButOne.begin(), allButOne.end(), 1);
    run.Game().Replace<world::ThematicEventsRank>(2, 19, false);
    play::SetCollected(run, allButOne);
    EXPECT_FALSE(player.Sees("allDone"));
    player.CollectQuests(1);
    EXPECT_TRUE(player.Sees("allDone"));
    EXPECT_EQ(player.Read("questPanel/progressStatus"), "Top rank!");
    run.Play(1);  // the controls come back
    player.Tap("eventRank");
    EXPECT_EQ(player.Read("RankSimpleRatingEvent/currentRank"), "20");
    EXPECT_EQ(player.Read("RankSimpleRatingEvent/nextRank"), "Top rank!");
    EXPECT_EQ(player.Read("RankSimpleRatingEvent/progressStatus"), "");
    EXPECT_FALSE(player.Sees("RankSimpleRatingEvent/over"));
    machine.clock.Pass(3 * 86400);
    run.Play(2);
    EXPECT_TRUE(player.Sees("RankSimpleRatingEvent/over"));
}

TEST(Events, CountOnlyTheirOwnNewManagers) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");
    play::Session run(machine);
    Guest player(run);
    player.ComeToEvent();
    const auto isNew = [&run](const char* id) {
        return world::GetManagerEntity(run.Game(), id).Has<world::New>();
    };
    for (const char* id : {"Milk_Manager", "MV_Milk_Manager"}) {
        world::GetManagerEntity(run.Game(), id).Set<world::New>(true);
    }
    run.Play(1);
    EXPECT_EQ(player.Read("newManagerBadge/text"), "1");
    player.Tap("managersBtn");
    EXPECT_FALSE(isNew("MV_Milk_Manager"));
    EXPECT_TRUE(isNew("Milk_Manager"));
}

TEST(Events, TellPlayersInTheirTownThatTheyAreOver) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-28T08:00:00Z");
    play::Session run(machine);
    Guest player(run);
    player.ComeToEvent();
    run.Play(1);
    player.Tap("backToCampaignBtn");
    machine.clock.Pass(3600);
    run.Play(2);
    EXPECT_EQ(player.Read("ExitSimpleRatingEvent/text"), "The event is over!");
    run.hasInterruptions = true;
    player.Tap("ExitSimpleRatingEvent/close", 5);
    EXPECT_EQ(player.Screen(), "EndSimpleRatingEventGameState") << "without a pause";
    player.Tap("EndSimpleRatingEvent/showRewardsButton");
    EXPECT_EQ(player.Screen(), "FinalRewardRatingEventGameState");
}

// The game is killed before the payment, while its chest is open, and between the two towns.
TEST(Events, PayOnceWheneverTheGameIsKilled) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");
    std::string before;
    std::string after;
    {
        play::Session run(machine);
        Guest player(run);
        player.ComeToEvent();
        player.CollectQuests(2);
        machine.clock.Pass(3 * 86400);
        run.Play(2);
        ASSERT_EQ(player.EventState(), State::Finished);
        run.Get<states::GameStateMachine>().Enter<events::FinalRewardRatingEventGameState>();
        run.Play(1);
        run.Minimise(1);
        run.Play(1);
        before = player.Belongings();
        machine.remembers = true;
        run.engine.loop.Tap("FinalRewardSimpleRatingEvent/claimButton");
        run.engine.loop.Tap("FinalRewardSimpleRatingEvent/claimButton");
        run.Play(3);
        EXPECT_EQ(player.Screen(), "ChestRewardsGameState");
        run.Minimise(1);
        ASSERT_TRUE(player.Arrive(2));
        after = player.Belongings();
    }
    EXPECT_NE(before, after);
    ASSERT_FALSE(machine.past.empty());
    int paid = 0;
    for (const play::Past* past : machine.PastProfiles()) {
        play::Machine later(*past);
        play::Session run(later);
        Guest player(run);
        ASSERT_TRUE(run.ToFarm());
        if (player.EventState() == State::Finished) {
            EXPECT_EQ(player.Belongings(), before);
            EXPECT_EQ(player.Rank(), 3);
        } else {
            ++paid;
            EXPECT_EQ(player.Belongings(), after);
            EXPECT_EQ(player.Town(), 2);
            EXPECT_EQ(run.Get<persistence::SerializationService>().ActiveLocationIds(),
                      std::vector<std::string>{"2"});
        }
    }
    EXPECT_GT(paid, 0);
}

}  // namespace
