#include "Player.h"
#include "Town.h"
#include "definitions/Chests.h"
#include "definitions/Quests.h"
#include "definitions/Rewards.h"
#include "engine/core/Log.h"
#include "engine/stage/Loop.h"
#include "quests/GlobalQuestController.h"
#include "quests/QuestBoard.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

using namespace world;
using quests::GlobalQuestController;
using quests::Quest;

namespace {

std::string OnPanel(play::Session& run) {
    std::string ids;
    for (const quests::Quest* quest : run.Get<GlobalQuestController>().CurrentQuests()) {
        ids += (ids.empty() ? "" : " ") + std::to_string(quest->Model().id);
    }
    return ids;
}

quests::Quest* Find(play::Session& run, int id) { return run.Get<quests::QuestBoard>().Find(id); }

void CompleteAndCollect(play::Session& run, int id) {
    auto& quests = run.Get<GlobalQuestController>();
    quests.Complete(*Find(run, id));
    quests.CollectCompletedReward(*Find(run, id));
}

void SetLevel(play::Session& run, int building, int level) {
    const Entity entity = GetBuildingEntity(run.Game(), building);
    entity.Replace<BuildingConfig>(level);
}

TEST(Quests, LetCardsFlyToTheManagers) {
    play::Town town(2);
    town.Play(1);
    GetManagerEntity(town.Game(), "Wool_Animal").Replace<CountCards>(1);
    town.Play(1);
    CompleteAndCollect(town, 2);
    town.Play(.2);
    EXPECT_TRUE(town.engine.loop.Find("CurrencyBurst"));
    EXPECT_FALSE(town.engine.loop.Require("NoticeReward").ActiveInHierarchy());
}

TEST(Quests, ComeOneAfterAnother) {
    play::Town town;
    auto& quests = town.Get<GlobalQuestController>();
    int available = 0;
    int started = 0;
    quests.questAvailable.Subscribe(town.engine.life, [&](const quests::Quest&) { ++available; });
    quests.questStarted.Subscribe(town.engine.life, [&](const quests::Quest&) { ++started; });

    EXPECT_EQ(OnPanel(town), "1 2 3");
    quests.InitializeAvailableQuests(3);
    EXPECT_EQ(available, 12);
    EXPECT_EQ(started, 0);

    quests.CollectCompletedReward(*Find(town, 2));  // which isn't done
    EXPECT_EQ(OnPanel(town), "1 2 3");

    town.Play(1);
    available = 0;
    const double pies = ValueOf<PieCurrency>(town.Game());
    SetLevel(town, 3, 1);
    GetBuildingEntity(town.Game(), 3).Remove<Closed>();
    EXPECT_TRUE(town.engine.loop.Tap("quest2/completedBtn").hit);
    town.engine.loop.Tap("quest2/completedBtn");
    town.Play(1);
    EXPECT_EQ(OnPanel(town), "1 4 3");
    EXPECT_EQ(available, 11);
    EXPECT_EQ(started, 1);
    EXPECT_EQ(ValueOf<PieCurrency>(town.Game()), pies + 5);
}

TEST(Quests, ASecondTapOnClaimDoesNotOpenTheNextQuest) {
    play::Town town;
    play::Player player(town);
    town.Play(1);
    GetManagerEntity(town.Game(), "Eggs_Manager").Replace<CountCards>(1);  // this manager is already known
    play::SetCollected(town, {1, 2, 3, 4});
    town.Play(1);
    ASSERT_EQ(OnPanel(town), "5 6 7");
    town.Get<GlobalQuestController>().Complete(*Find(town, 6));
    town.Play(2);
    const std::string farm = player.Screen();
    player.Tap("quest2/completedBtn", .2);
    ASSERT_EQ(OnPanel(town), "5 8 7");  // which leads to the managers
    player.Tap("quest2/completedBtn");
    EXPECT_EQ(player.Screen(), farm);
    player.Tap("quest2/completedBtn");
    EXPECT_NE(player.Screen(), farm);
}

// Cards usually fly from the quest that the player claims. Here nobody claims it, so a notice shows them,
// even if the player knows the manager.
TEST(Quests, TellLeavingPlayersWhatTheyPaid) {
    play::Town town;
    auto& quests = town.Get<GlobalQuestController>();
    quests.Complete(*Find(town, 1));
    quests.CollectAllCompleted();
    town.Play(1);
    EXPECT_TRUE(play::Player(town).Sees("NoticeReward"));
    EXPECT_EQ(GetManagerEntity(town.Game(), "Milk_Manager").Get<CountCards>().value, 1);
}

TEST(Quests, WaitForAnotherTryWhenTheirRewardFails) {
    play::Town town;
    const double before = ValueOf<HardCurrency>(town.Game());
    auto& quest = const_cast<definitions::Quest&>(Find(town, 1)->Model());
    quest.reward = std::make_shared<definitions::ChestReward>(
        "", "chest_2", std::vector<std::shared_ptr<const definitions::ChestConditional>>());
    {
        LogCapture log;
        CompleteAndCollect(town, 1);
        EXPECT_EQ(log.Take().size(), 1u);
    }
    ASSERT_TRUE(Find(town, 1));
    quest.reward = std::make_shared<definitions::HardCurrencyReward>(5);
    town.Get<GlobalQuestController>().CollectCompletedReward(*Find(town, 1));
    EXPECT_EQ(ValueOf<HardCurrency>(town.Game()), before + 5);
}

// Quests with a time limit don't count.
TEST(Quests, OpenTheNextCity) {
    play::Town town(2);
    town.Game().Replace<CompletedTimerQuests>(std::vector{7});
    std::vector<int> collected{1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
    const auto status = [&] {
        play::SetCollected(town, collected);
        town.Play(1);
        const Loop& loop = town.engine.loop;
        return loop.Require("nextTownButton").ActiveInHierarchy() ? "open" : loop.Text("progressStatus");
    };
    EXPECT_EQ(status(), "Quests 9/10");
    for (const int next : {11, 12}) {
        collected.push_back(next);
        EXPECT_EQ(status(), "open");
    }
}

TEST(Quests, KeepTheirProgressButLoseTimeWhileTheGameIsClosed) {
    play::Machine machine;
    const auto levels = [](play::Session& run) { return Find(run, 7)->Progress().current; };
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(2);
        ASSERT_TRUE(run.ToFarm());
        SetLevel(run, 0, 139);
        play::SetCollected(run, {1, 2, 3, 4, 5, 6});
        EXPECT_EQ(levels(run), "0");
        SetLevel(run, 0, 199);
        EXPECT_EQ(levels(run), "60");
        EXPECT_EQ(run.Game().Get<QuestIntParams>().value.begin()->first,
                  "Models.Quests.Triggers.TargetAllTriggerModels.EcsTriggers.UpgradeAllBuildingsTrigger100");
        run.Minimise(1);
        run.Close();
    }
    machine.clock.Pass(600);
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(levels(run), "60");
    const QuestTimer& timer = run.Game().Select<QuestTimer>().First().Get<QuestTimer>();
    const double left = 172800 - (machine.clock.now - timer.startTimeUtc).TotalSeconds();
    EXPECT_LE(left, 172200);
    machine.clock.Pass(left - .1);
    run.Play(.1);
    EXPECT_TRUE(Find(run, 7));
    run.Play(.5);
    EXPECT_FALSE(Find(run, 7));
    EXPECT_EQ(run.Game().Get<ExpiredQuests>().value, std::vector{7});
}

TEST(Quests, RemainWhenTheyWereFinishedInTime) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(2);
        ASSERT_TRUE(run.ToFarm());
        play::SetCollected(run, {1, 2, 3, 4, 5, 6});
        SetLevel(run, 0, 200);
        run.Play(1);
        run.Close();
    }
    machine.clock.Pass(3 * 86400);
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    ASSERT_TRUE(Find(run, 7));
    EXPECT_TRUE(Find(run, 7)->IsCompleted());
}

TEST(Quests, PayOnceWheneverTheGameIsKilled) {
    play::Machine machine;
    const auto gems = [](play::Session& run) { return ValueOf<HardCurrency>(run.Game()); };
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        play::SetCollected(run, {1, 2, 3, 4, 5, 6, 7, 8});
        run.Minimise(1);
        before = gems(run);
        machine.remembers = true;
        CompleteAndCollect(run, 9);
        EXPECT_EQ(gems(run), before + 10);
        run.Play(1);
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_EQ(gems(run), before + (Find(run, 9) ? 0 : 10));
    }
}

}  // namespace
