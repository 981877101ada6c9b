#include "Player.h"
#include "Town.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "engine/core/Log.h"
#include "engine/stage/Loop.h"
#include "outside/LocalStore.h"
#include "persistence/SerializationService.h"
#include "quests/TownProgress.h"
#include "states/GameStateMachine.h"
#include "towns/AvailableNextLevelCampaignGameState.h"
#include "towns/CampaignService.h"
#include "towns/ChangeLevelController.h"
#include "towns/MapGameState.h"
#include "towns/MapView.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

#include <set>

namespace {

class Traveller : public play::Player {
public:
    using play::Player::Player;

    void OpenCityComplete() {
        _run.Game().Set<world::AvailableGoToNextCity>(true);
        while (Sees("UpgradeManagerNotice")) {  // the scene of a new helper has to end first
            _run.Play(.1);
        }
        _run.Get<states::GameStateMachine>().Enter<towns::AvailableNextLevelCampaignGameState>();
        _run.Play(1.5);
    }
    bool SetOut() { return _run.engine.loop.Tap("CompleteCampaign/nextCityBtn").hit; }
    bool OpensChest() { return Screen() == "ChestRewardsGameState"; }

    // Takes gifts until this many rewards of the town have come, but for at most two minutes.
    int TakeRewards(int count) {
        const auto given = [this] { return world::ValueOf<world::NextLvlRewardsShownCount>(_run.Game()); };
        for (int i = 0; i < 240 && given() < count; ++i) {
            TakeGifts(.5);
        }
        return given();
    }

    void OpenMap() {
        _run.Get<states::GameStateMachine>().Enter<towns::MapGameState>();
        _run.Play(.6);  // until taps count
    }
    // What the player reads on the map, and the state of each city there.
    std::string ReadMap() {
        std::string seen;
        for (const Ref<towns::MapLevelView>& city :
             _run.engine.loop.Require("Map").Require<towns::MapView>().LevelViews()) {
            seen += NameOf(city->CurrentState())[1];  // cOmpleted cUrrent aVailable cLosed
        }
        for (const char* text :
             {"Map/txtCompleteLevel", "MapUI/completeAllQuestNotification", "MapUI/goToNextLevelBtn"}) {
            seen += "|" + Read(text);
        }
        return seen;
    }
};

TEST(NextCity, IsReachedByTwoTapsOnItsButton) {
    play::Town town(2);
    Traveller player(town);
    const double before = player.Gems();
    player.OpenCityComplete();
    Lifetime life;
    std::string signs;
    town.Get<towns::ChangeLevelController>().beforeGoNextLevel.Subscribe(
        life, [&](int, const std::string&) { signs += town.engine.loop.Text("Map/txtCompleteLevel"); });
    EXPECT_TRUE(player.SetOut());
    player.SetOut();
    ASSERT_TRUE(player.Arrive(3));
    EXPECT_EQ(signs, "Finish town 4");
    EXPECT_EQ(player.Gems(), before + 15);
    EXPECT_EQ(town.Get<persistence::SerializationService>().ActiveLocationIds(),
              std::vector<std::string>{"3"});
    EXPECT_FALSE(town.Game().Has<world::AvailableGoToNextCity>());
    EXPECT_FALSE(town.Game().Has<world::SwitchingLevel>());
}

TEST(NextCity, IsNotPromisedBehindTheLast) {
    play::Town town(6);
    Traveller player(town);
    player.ReadNews();
    town.Game().Replace<world::CompletedQuests>(std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
    town.Get<quests::TownProgress>().UpdateNextCityAvailability();
    player.ReadNews();
    EXPECT_THAT(player.news, testing::EndsWith("Every town is thriving!;"));
    EXPECT_EQ(player.Read("progressStatus"), "Every town is thriving!");
    EXPECT_FALSE(player.Sees("nextTownButton"));
}

// Nobody sets out from the last city, so its rewards come by themselves. The game is killed between them.
TEST(NextCity, IsNotNeededForTheRewardsOfTheLastOne) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        Traveller player(run);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(6);
        ASSERT_TRUE(run.ToFarm());
        before = player.Gems();
        run.Game().Replace<world::CompletedQuests>(std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
        run.Get<quests::TownProgress>().UpdateNextCityAvailability();
        EXPECT_EQ(player.TakeRewards(1), 1);
    }
    play::Session run(machine);
    Traveller player(run);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(player.TakeRewards(3), 3);
    EXPECT_EQ(player.Gems(), before + 50);
}

TEST(Map, ShowsHowFarThePlayerHasCome) {
    play::Town town(2);
    Traveller player(town);
    player.OpenMap();
    EXPECT_EQ(player.ReadMap(), "oullll|Finish town 2|Finish more quests first|");
    const auto props = [&] {
        return town.engine.loop.Require("Map").FindAllInChildren<towns::LevelProps>().size();
    };
    const std::size_t ofOneTown = props();
    EXPECT_GT(ofOneTown, 0) << "things stand around a finished town";
    town.engine.loop.Tap("Map/city3/button");
    EXPECT_EQ(player.Screen(), "MapGameState");
    EXPECT_TRUE(town.engine.loop.Tap("Map/city2/button").hit);
    EXPECT_EQ(player.Screen(), "CoreGameState");

    town.Game().Set<world::AvailableGoToNextCity>(true);
    player.OpenMap();
    EXPECT_EQ(player.ReadMap(), "ouvlll|Finish town 4||Next town");
    EXPECT_TRUE(town.engine.loop.Tap("MapUI/goToNextLevelBtn").hit);
    town.Play(2);
    EXPECT_TRUE(town.engine.loop.Tap("CompleteCampaign/close").hit);
    EXPECT_EQ(player.Screen(), "MapGameState");
    town.Play(.5);
    EXPECT_TRUE(town.engine.loop.Tap("MapUI/backButton").hit);
    EXPECT_EQ(player.Screen(), "CoreGameState");

    town.LeaveFor(101);
    ASSERT_TRUE(town.ToFarm());
    town.Game().Set<world::AvailableGoToNextCity>(true);
    player.OpenMap();
    EXPECT_EQ(player.ReadMap(), "oullll|Finish town 2|Finish more quests first|");
    EXPECT_TRUE(town.engine.loop.Tap("Map/city2/button").hit);
    ASSERT_TRUE(player.Arrive(2));

    town.LeaveFor(6);
    ASSERT_TRUE(town.ToFarm());
    town.Game().Set<world::AvailableGoToNextCity>(true);
    player.OpenMap();
    EXPECT_EQ(player.ReadMap(), "ooooou|||");
    EXPECT_GT(props(), ofOneTown);
}

// The next try begins after the reward that failed.
TEST(NextCity, IsReachedAtTheNextTryWhenARewardFails) {
    play::Town town(2);
    Traveller player(town);
    const double before = player.Gems();
    auto& city = const_cast<definitions::LevelModel&>(town.Get<towns::CampaignService>().CampaignLevel());
    city.defaultLevelRewards[0] = std::make_shared<definitions::ChestReward>(
        "", "chest_2", std::vector<std::shared_ptr<const definitions::ChestConditional>>());
    player.OpenCityComplete();
    {
        LogCapture log;
        player.SetOut();
        town.Play(2);
        EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("There was nothing in")));
    }
    EXPECT_EQ(player.Screen(), "CoreGameState");
    EXPECT_FALSE(town.Game().Has<world::SwitchingLevel>());
    player.OpenCityComplete();
    player.SetOut();
    ASSERT_TRUE(player.Arrive(3));
    EXPECT_EQ(player.Gems(), before + 15);
}

// The quests bring gems and a chest, and are still finished after a restart.
void FinishTwoQuests(play::Session& run) {
    play::SetCollected(run, {1, 2, 3, 4, 5, 6, 7, 8, 11, 12});
    run.Game().Replace<world::EarnedSoft>(BigInt(3'000'000'000));
    Entity farm = world::GetBuildingEntity(run.Game(), 8);
    farm.Replace<world::BuildingConfig>(1);
    farm.Set<world::Closed>(false);
    run.Play(.2);
}

// The first news after the start: a chest that opens, or a notice.
std::string ReadFirstNews(play::Session& run, Traveller& player) {
    run.Play(2);
    const std::string title = player.Read(player.OpensChest() ? "Chest/chestName" : "NoticeReward/titleText");
    player.TakeGifts(15);
    return title;
}

std::string Promised(Traveller& player) {
    std::string promised;
    for (const std::string slot : {"1", "2", "3"}) {
        promised += player.Sees("CompleteCampaign/slot" + slot)
                        ? player.Read("CompleteCampaign/name" + slot) + ";"
                        : "";
    }
    return promised;
}

// The game is killed while each of the rewards is open.
TEST(NextCity, PromisesTheRemainingRewardsAndReportsUnseenOnes) {
    play::Machine machine;
    std::vector<std::string> starts;
    for (int start = 0; start < 4; ++start) {
        play::Session run(machine);
        Traveller player(run);
        ASSERT_TRUE(run.ToFarm());
        if (start == 0) {
            run.LeaveFor(3);
            ASSERT_TRUE(run.ToFarm());
        }
        const std::string news = ReadFirstNews(run, player);
        player.OpenCityComplete();
        starts.push_back(news + "|" + Promised(player));
        player.SetOut();
        run.Play(3);
    }
    EXPECT_THAT(starts, testing::ElementsAre("New!|Silver Chest;New farm;Collector's Chest;",
                                             "Silver Chest|Gems;New farm;Collector's Chest;",
                                             "Gems!|Next town;Collector's Chest;New farm;",
                                             "Collector's Chest|Next town;New farm;"));
}

// The game is killed while a chest is open, on the map, and between the two cities.
TEST(NextCity, GivesEachRewardOnceWheneverTheGameIsKilled) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        Traveller player(run);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(2);
        ASSERT_TRUE(run.ToFarm());
        FinishTwoQuests(run);
        run.Minimise(1);
        before = player.Gems();
        player.OpenCityComplete();
        machine.remembers = true;
        player.SetOut();
        run.Play(3);
        ASSERT_TRUE(player.OpensChest());
        ASSERT_TRUE(player.Arrive(3));
    }
    std::set<std::string> moments;
    for (const play::Past* past : machine.PastProfiles()) {
        play::Machine later(*past);
        play::Session run(later);
        Traveller player(run);
        ASSERT_TRUE(run.ToFarm());
        const auto count = [&run](auto list) { return std::to_string(list(run.Game())); };
        if (player.Town() == 2) {
            moments.insert(count([](auto& game) { return ValueOf<world::NextLvlRewardsShownCount>(game); }) +
                           count([](auto& game) { return ValueOf<world::CompletedQuests>(game).size(); }));
            player.TakeGifts(15);  // that the player hadn't seen yet
            player.OpenCityComplete();
            player.SetOut();
            ASSERT_TRUE(player.Arrive(3));
        }
        EXPECT_EQ(player.Gems(), before + 15 + 15);
        EXPECT_EQ(run.Get<persistence::SerializationService>().ActiveLocationIds(),
                  std::vector<std::string>{"3"});
    }
    EXPECT_THAT(moments, testing::ElementsAre("110", "210", "212")) << "rewards of the city, quests";
}

// On the way, the player wouldn't see what farms finish or a store delivers.
TEST(NextCity, IsReachedWhileTheOldOneStandsStill) {
    play::Town town(2);
    Traveller player(town);
    Entity cows = world::GetBuildingEntity(town.Game(), 2);
    cows.Set<world::Automation>(true);
    const auto milk = [&] { return world::ValueOf<world::AccumulatedProduct>(cows); };
    player.OpenCityComplete();
    player.SetOut();
    while (player.Screen() != "GotoNextLevelCampaignGameState") {
        player.TakeGifts(.5);
    }
    const BigInt before = milk();
    EXPECT_GT(before, 0);
    town.game.Services().Get<outside::LocalStore>().Buy("farm.starter_pack");
    town.Play(5);
    EXPECT_EQ(milk(), before);
    EXPECT_FALSE(player.OpensChest());
    ASSERT_TRUE(player.Arrive(3));
    town.Play(2);
    EXPECT_TRUE(player.OpensChest());
}

TEST(NextCity, PromisesAFarmThatThePlayerDoesNotKnow) {
    play::Town town(5);
    Traveller player(town);
    using enum definitions::BuildingResourceType;
    std::vector known{Milk, Eggs, Wool, Honey, Feathers, Yarn, Antlers, OstrichEggs};
    const auto promised = [&] {
        town.Game().Replace<world::BuildingDiscovered>(known);
        player.OpenCityComplete();
        const bool isPromised = player.Sees("CompleteCampaign/slot2");
        player.Tap("CompleteCampaign/close");
        return isPromised;
    };
    EXPECT_TRUE(promised());
    known.push_back(Candies);
    EXPECT_FALSE(promised());
}

}  // namespace
