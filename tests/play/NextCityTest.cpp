#include "Town.h"
#include "economy/LevelsService.h"
#include "engine/stage/Loop.h"
#include "persistence/SerializationService.h"
#include "states/GameStateMachine.h"
#include "towns/AvailableNextLevelCampaignGameState.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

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

// Taps whatever is handed over until the next city has come.
bool Arrive(play::Session& run, int city) {
    for (int i = 0; i < 600; ++i) {
        if (run.HasLevel() && run.Get<economy::LevelsService>().LevelId() == city && run.IsOnFarm()) {
            return true;
        }
        run.Play(.1);
        if (run.HasLevel()) {
            for (const char* button : {"Chest/openChestButton", "Chest/collectButton", "NoticeReward/button"}) {
                run.engine.loop.Tap(button);
            }
        }
    }
    return false;
}

TEST(NextCity, IsReachedByTwoTapsOnItsButton) {
    play::Town town(2);
    const double before = Gems(town);
    OpenCityComplete(town);
    EXPECT_TRUE(SetOut(town));
    SetOut(town);
    ASSERT_TRUE(Arrive(town, 3));
    EXPECT_EQ(Gems(town), before + 15);
    EXPECT_EQ(town.Get<persistence::SerializationService>().ActiveLocationIds(),
              std::vector<std::string>{"3"});
    EXPECT_FALSE(town.Game().Has<world::AvailableGoToNextCity>());
    EXPECT_FALSE(town.Game().Has<world::SwitchingLevel>());
}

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
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        OpenCityComplete(run);
        SetOut(run);
        run.Play(3);
        EXPECT_FALSE(OpensChest(run));
        ASSERT_TRUE(Arrive(run, 3));
        EXPECT_EQ(Gems(run), before + 15);
    }
}

}  // namespace
