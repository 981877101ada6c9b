#include "Player.h"
#include "Town.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/stage/Loop.h"
#include "persistence/SerializationService.h"
#include "quests/TownProgress.h"
#include "states/GameStateMachine.h"
#include "towns/AvailableNextLevelCampaignGameState.h"
#include "towns/CampaignService.h"
#include "towns/ChangeLevelController.h"
#include "towns/MapGameState.h"
#include "towns/MapView.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

namespace {

double Gems(play::Session& run) { return world::ValueOf<world::HardCurrency>(run.Game()); }

std::string Current(play::Session& run) {
    const Type* type = run.Get<states::GameStateMachine>().CurrentStateType();
    return type ? std::string(type->ShortName()) : "";
}

bool OpensChest(play::Session& run) { return Current(run) == "ChestRewardsGameState"; }

void OpenCityComplete(play::Session& run) {
    run.Game().Set<world::AvailableGoToNextCity>(true);
    run.Get<states::GameStateMachine>().Enter<towns::AvailableNextLevelCampaignGameState>();
    run.Play(1.5);
}

bool SetOut(play::Session& run) { return run.engine.loop.Tap("CompleteCampaign/nextCityBtn").hit; }

void TapGifts(play::Session& run) {
    for (const char* button : {"Chest/openChestButton", "Chest/collectButton", "NoticeReward/button"}) {
        const Object* object = run.engine.loop.Find(button);
        if (object && object->ActiveInHierarchy()) {
            run.engine.loop.Tap(button);
        }
    }
}

// Taps whatever is handed over until the next city has come.
bool Arrive(play::Session& run, int city) {
    for (int i = 0; i < 120; ++i) {
        if (run.HasLevel() && run.Get<economy::LevelsService>().LevelId() == city && run.IsOnFarm()) {
            return true;
        }
        run.Play(.5);
        TapGifts(run);
    }
    return false;
}

TEST(NextCity, IsReachedByTwoTapsOnItsButton) {
    play::Town town(2);
    const double before = Gems(town);
    OpenCityComplete(town);
    Lifetime life;
    std::string signs;
    town.Get<towns::ChangeLevelController>().beforeGoNextLevel.Subscribe(
        life, [&](int, const std::string&) { signs += town.engine.loop.Text("Map/txtCompleteLevel"); });
    EXPECT_TRUE(SetOut(town));
    SetOut(town);
    ASSERT_TRUE(Arrive(town, 3));
    EXPECT_EQ(signs, "Finish town 4");
    EXPECT_EQ(Gems(town), before + 15);
    EXPECT_EQ(town.Get<persistence::SerializationService>().ActiveLocationIds(),
              std::vector<std::string>{"3"});
    EXPECT_FALSE(town.Game().Has<world::AvailableGoToNextCity>());
    EXPECT_FALSE(town.Game().Has<world::SwitchingLevel>());
}

TEST(NextCity, IsNotPromisedBehindTheLast) {
    play::Town town(6);
    play::Player player(town);
    player.ReadNews();
    town.Game().Replace<world::CompletedQuests>(std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
    town.Get<quests::TownProgress>().UpdateNextCityAvailability();
    player.ReadNews();
    EXPECT_THAT(player.news, testing::EndsWith("Every town is thriving!;"));
    EXPECT_EQ(player.Read("progressStatus"), "Every town is thriving!");
    EXPECT_FALSE(player.Sees("nextTownButton"));
}

// Nobody sets out from there, so its rewards come by themselves. The game is killed between them.
TEST(NextCity, IsMissingBehindTheLastButItsRewardsAreNot) {
    play::Machine machine;
    const auto takeGifts = [](play::Session& run, int last) {
        const auto given = [&run] { return world::ValueOf<world::NextLvlRewardsShownCount>(run.Game()); };
        for (int i = 0; i < 240 && given() < last; ++i) {
            run.Play(.5);
            TapGifts(run);
        }
        return given();
    };
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(6);
        ASSERT_TRUE(run.ToFarm());
        before = Gems(run);
        run.Game().Replace<world::CompletedQuests>(std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
        run.Get<quests::TownProgress>().UpdateNextCityAvailability();
        EXPECT_EQ(takeGifts(run, 1), 1);
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(takeGifts(run, 3), 3);
    EXPECT_EQ(Gems(run), before + 50);
}

// What the player reads on the map, and which cities he finds there.
std::string MapOf(play::Session& run) {
    std::string seen;
    for (const Ref<towns::MapLevelView>& city :
         run.engine.loop.Find("Map")->Require<towns::MapView>().LevelViews()) {
        seen += NameOf(city->CurrentState())[1];  // cOmpleted cUrrent aVailable cLosed
    }
    for (const char* text :
         {"Map/txtCompleteLevel", "MapUI/completeAllQuestNotification", "MapUI/goToNextLevelBtn"}) {
        seen += "|" + run.engine.loop.Text(text);
    }
    return seen;
}

void OpenMap(play::Session& run) {
    run.Get<states::GameStateMachine>().Enter<towns::MapGameState>();
    run.Play(.5);
}

TEST(Map, ShowsHowFarThePlayerHasCome) {
    play::Town town(2);
    OpenMap(town);
    EXPECT_EQ(MapOf(town), "oullll|Finish town 2|Finish more quests first|");
    town.engine.loop.Tap("Map/city3/button");
    EXPECT_EQ(Current(town), "MapGameState");
    EXPECT_TRUE(town.engine.loop.Tap("Map/city2/button").hit);
    EXPECT_EQ(Current(town), "CoreGameState");

    town.Game().Set<world::AvailableGoToNextCity>(true);
    OpenMap(town);
    EXPECT_EQ(MapOf(town), "ouvlll|Finish town 4||Next town");
    EXPECT_TRUE(town.engine.loop.Tap("MapUI/goToNextLevelBtn").hit);
    town.Play(2);
    EXPECT_TRUE(town.engine.loop.Tap("CompleteCampaign/close").hit);
    EXPECT_EQ(Current(town), "MapGameState");
    town.Play(.5);
    EXPECT_TRUE(town.engine.loop.Tap("MapUI/backButton").hit);
    EXPECT_EQ(Current(town), "CoreGameState");

    town.LeaveFor(101);
    ASSERT_TRUE(town.ToFarm());
    town.Game().Set<world::AvailableGoToNextCity>(true);
    OpenMap(town);
    EXPECT_EQ(MapOf(town), "oullll|Finish town 2|Finish more quests first|");
    EXPECT_TRUE(town.engine.loop.Tap("Map/city2/button").hit);
    ASSERT_TRUE(Arrive(town, 2));

    town.LeaveFor(6);
    ASSERT_TRUE(town.ToFarm());
    town.Game().Set<world::AvailableGoToNextCity>(true);
    OpenMap(town);
    EXPECT_EQ(MapOf(town), "ooooou|||");
}

// The next try begins behind it.
TEST(NextCity, IsLeftForTheFarmWhenARewardFails) {
    play::Town town(2);
    const double before = Gems(town);
    auto& city = const_cast<definitions::LevelModel&>(town.Get<towns::CampaignService>().CampaignLevel());
    city.defaultLevelRewards[0] = std::make_shared<definitions::ChestReward>(
        "", "chest_2", std::vector<std::shared_ptr<const definitions::ChestConditional>>());
    OpenCityComplete(town);
    {
        LogCapture log;
        SetOut(town);
        town.Play(2);
        EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("There was nothing in")));
    }
    EXPECT_EQ(Current(town), "CoreGameState");
    EXPECT_FALSE(town.Game().Has<world::SwitchingLevel>());
    OpenCityComplete(town);
    SetOut(town);
    ASSERT_TRUE(Arrive(town, 3));
    EXPECT_EQ(Gems(town), before + 15);
}

// While a chest is open, on the map, between both cities.
TEST(NextCity, GivesEachRewardOnceWheneverTheGameIsKilled) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(2);
        ASSERT_TRUE(run.ToFarm());
        run.Minimise(1);
        before = Gems(run);
        OpenCityComplete(run);
        machine.remembers = true;
        SetOut(run);
        run.Play(3);
        ASSERT_TRUE(OpensChest(run));
        ASSERT_TRUE(Arrive(run, 3));
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        const bool isThere = run.Get<economy::LevelsService>().LevelId() == 3;
        const int given = isThere ? 2 : world::ValueOf<world::NextLvlRewardsShownCount>(run.Game());
        EXPECT_GE(given, 1);  // the chest
        EXPECT_EQ(Gems(run), before + (given == 2 ? 15 : 0));
        EXPECT_EQ(run.Get<persistence::SerializationService>().ActiveLocationIds(),
                  std::vector<std::string>{isThere ? "3" : "2"});
        if (&past == &machine.past.front()) {
            OpenCityComplete(run);
            SetOut(run);
            run.Play(3);
            EXPECT_FALSE(OpensChest(run));
            ASSERT_TRUE(Arrive(run, 3));
            EXPECT_EQ(Gems(run), before + 15);
        }
    }
}

}  // namespace
