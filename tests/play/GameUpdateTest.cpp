#include "Session.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/SerializationService.h"
#include "shell/DefinitionsHolder.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "tutorial/ITutorial.h"
#include "updates/GameUpdateActionsController.h"
#include "updates/IUpdateBonus.h"
#include "updates/UpdateBonusGameState.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// Notes which dialogs the player gets, and whether the tutorial is skipped.
struct Screen final : updates::IUpdateBonus, tutorial::ITutorial {
    void Start() override {}
    void Stop() override {}
    bool IsPassed() const override { return false; }
    bool HasActiveStep() const override { return false; }
    bool HasGreeting() const override { return false; }
    Promise<> StepsFinished() override { return {}; }
    void Skip() override { seen.push_back("skipped"); }

    Promise<> ShowDialog(std::string titleTerm, std::string, definitions::RewardList rewards) override {
        seen.push_back(titleTerm + " " + std::to_string(rewards.size()));
        return titleTerm == "Open" ? open.Get() : Promise<>();
    }
    std::vector<std::string> seen;
    Deferred<> open;
};

constexpr const char* updates = R"({"_versions": [
    {"_id": 9, "_isEnabled": true, "_conditions": [{"$type": "NewVersionCondition", "_value": [200, 200]}],
     "_actions": [{"$type": "ShowDialogAction", "_titleTerm": "Nine"}]},
    {"_id": 2, "_isEnabled": true,
     "_conditions": [{"$type": "NewVersionCondition", "_value": [100, 200]},
                     {"$type": "LevelCondition", "_value": [1, 3]}],
     "_actions": [{"$type": "SetTutorialCompletedAction"},
                  {"$type": "PlayCampaignLevelFromStartAction", "_levelId": 3}, {"$type": "ResetProfileAction"},
                  {"$type": "TakeRewardAction", "_reward": {"$type": "HardCurrencyReward", "_amount": 5}},
                  {"$type": "ShowDialogAction", "_titleTerm": "Two"}]},
    {"_id": 3, "_isEnabled": false, "_conditions": [{"$type": "NewVersionCondition", "_value": [200, 200]}]},
    {"_id": 4, "_isEnabled": true, "_conditions": [{"$type": "NewVersionCondition", "_value": [201, 300]}]},
    {"_id": 5, "_isEnabled": true,
     "_conditions": [{"$type": "NewVersionCondition", "_value": [200, 200]},
                     {"$type": "LevelCondition", "_value": [10, 15]}],
     "_actions": [{"$type": "ShowDialogAction", "_titleTerm": "Five"}]}
]})";

// What the player sees in one run of the game.
std::vector<std::string> Play(play::Machine& machine) {
    play::Session run(machine);
    EXPECT_TRUE(run.ToFarm());
    EXPECT_TRUE(run.Get<shell::DefinitionsHolder>().Replace("GameUpdateActions", updates));
    Screen screen;
    Scope scope("the screen", &run.game.Services());
    scope.Give<updates::IUpdateBonus>(screen);
    scope.Give<tutorial::ITutorial>(screen).Start();
    auto& controller = run.Get<updates::GameUpdateActionsController>();
    controller.ProcessGameLoaded();
    EXPECT_THAT(run.Get<persistence::SerializationService>().ActiveLocationIds(),
                testing::Not(testing::Contains("3")));  // the reset came later
    run.Get<states::PauseOverlayGameStateMachine>().Enter<updates::UpdateBonusGameState>();
    EXPECT_THAT(*run.Get<persistence::PlayerGlobalsService>().Data()->versionRewardShown,
                testing::UnorderedElementsAre(2, 5, 9));
    run.Play(1);
    EXPECT_TRUE(run.IsOnFarm());
    return screen.seen;
}

void Start(play::Machine& machine) {
    play::Session run(machine);
    EXPECT_TRUE(run.ToFarm());
    run.Close();
}

TEST(GameUpdate, ComesOnceToThoseWhoHadTheGameBefore) {
    play::Machine machine;
    Start(machine);
    EXPECT_THAT(Play(machine), ElementsAre("skipped", "Two 1", "Nine 0"));
    EXPECT_THAT(Play(machine), ElementsAre());
}

TEST(GameUpdate, ThatResetsTheProfileLeadsToTheGivenCity) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.LeaveFor(3);
        ASSERT_TRUE(run.ToFarm());
        run.Close();
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto& saves = run.Get<persistence::SerializationService>();
    const auto update = [&run](const std::string& id, const std::string& more) {
        run.Get<shell::DefinitionsHolder>().Replace(
            "GameUpdateActions", R"({"_versions": [{"_isEnabled": true, "_id": )" + id +
                                     R"(, "_actions": [{"$type": "ResetProfileAction"})" + more + "]}]}");
        run.Get<updates::GameUpdateActionsController>().ProcessGameLoaded();
    };
    update("1", "");
    EXPECT_THAT(saves.ActiveLocationIds(), ElementsAre("1"));
    EXPECT_EQ(saves.LocationToLoad(), "1");
    update("2", R"(, {"$type": "PlayCampaignLevelFromStartAction", "_levelId": 4})");
    EXPECT_THAT(saves.ActiveLocationIds(), ElementsAre("4"));
    EXPECT_EQ(saves.LocationToLoad(), "4");
}

TEST(GameUpdate, GivesNothingTwiceIfThePlayerLeavesBeforeTheNextGift) {
    play::Machine machine;
    Start(machine);
    for (const char* seen : {"One 1", "Open 0"}) {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Get<shell::DefinitionsHolder>().Replace("GameUpdateActions", R"({"_versions": [
            {"_id": 1, "_isEnabled": true, "_conditions": [{"$type": "NewVersionCondition", "_value": [200, 200]}],
             "_actions": [{"$type": "ShowDialogAction", "_titleTerm": "One"},
                          {"$type": "TakeRewardAction", "_reward": {"$type": "SoftCurrencyReward", "_amount": 1e6}}]},
            {"_id": 2, "_isEnabled": true, "_conditions": [{"$type": "NewVersionCondition", "_value": [200, 200]}],
             "_actions": [{"$type": "ShowDialogAction", "_titleTerm": "Open"}]}]})");
        Screen screen;
        Scope scope("the screen", &run.game.Services());
        scope.Give<updates::IUpdateBonus>(screen).Start();
        auto& controller = run.Get<updates::GameUpdateActionsController>();
        controller.ProcessGameLoaded();
        controller.ProcessSceneLoadedAsync();
        EXPECT_EQ(screen.seen.front(), seen);
        EXPECT_GE(run.Game().Get<world::SoftCurrency>().value, BigInt(1000000));
        run.Play(.1);  // then the player kills the game
    }
}

TEST(GameUpdate, IsNotShownToANewPlayer) {
    play::Machine machine;
    EXPECT_THAT(Play(machine), ElementsAre());
}

}  // namespace
