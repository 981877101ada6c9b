#include "Player.h"
#include "economy/BuildingsUpgradeController.h"
#include "engine/core/Text.h"
#include "events/EnterSimpleRatingEventGameState.h"
#include "events/FinalRewardRatingEventGameState.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

using namespace play;

namespace {

TEST(Journal, HasALineForEachEventInTheirOrder) {
    Machine machine;
    machine.config.endpoints.platformUris = {"http://127.0.0.1:1/"};
    machine.config.eventJournal = machine.temp.folder.Path() + "/journal.txt";
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const Entity farm = world::GetBuildingEntity(run.Game(), 2);
    farm.Set<world::Opened>(true);
    run.Play(1);
    machine.temp.folder.Remove("journal.txt");
    run.Get<economy::BuildingsUpgradeController>().AddUpgrades(
        farm, farm.Get<world::BuildingUpgradePrice>().step.nextStepLevel -
                  farm.Get<world::BuildingConfig>().upgradeCount);

    const std::string journal = machine.temp.folder.Read("journal.txt").value_or("");
    std::vector<std::string> events;  // without the step's reward
    for (const std::string_view line : Lines(journal)) {
        events.emplace_back(line.substr(0, line.find(" {")));
    }
    std::erase_if(events, [](const std::string& event) { return event.find("_get") != event.npos; });
    EXPECT_THAT(events, testing::ElementsAre("attribution level_item", "attribution currencyspend",
                                             "platform level_item", "platform currency_spend",
                                             "attribution Level_step", "platform level_step"));
    run.LeaveFor(2);
    EXPECT_THAT(machine.temp.folder.Read("journal.txt").value_or(""),
                testing::HasSubstr("attribution prog1"));
}

// Each start finds the quests on the panel again.
TEST(Journal, TellsOnceHowAQuestGoes) {
    Machine machine;
    machine.config.eventJournal = machine.temp.folder.Path() + "/journal.txt";
    for (int start = 0; start < 2; ++start) {
        Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Play(1);
        const Entity farm = world::GetBuildingEntity(run.Game(), 2);
        farm.Set<world::Closed>(false);
        farm.Replace<world::BuildingConfig>(5);
        run.Play(1);
        run.Close();
    }
    std::map<std::string, int> told;
    const std::string journal = machine.temp.folder.Read("journal.txt").value_or("");
    for (const std::string_view line : Lines(journal)) {
        if (line.starts_with("attribution quest")) {
            ++told[std::string(line.substr(0, line.find("quest_name")))];
        }
    }
    EXPECT_GT(told.size(), 3u);
    EXPECT_THAT(told, testing::Each(testing::Pair(testing::_, 1)));
}

// A player who is in an event's town when the event ends finds the quests at home unchanged.
TEST(Journal, StartsOnlyTheQuestsOfAnEventAgain) {
    Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T10:00:00Z");
    machine.config.eventJournal = machine.temp.folder.Path() + "/journal.txt";
    Session run(machine);
    Player player(run);
    ASSERT_TRUE(run.ToFarm());
    run.LeaveFor(2);
    for (int event = 0; event < 2; ++event) {
        ASSERT_TRUE(player.Arrive(2));
        run.Get<states::GameStateMachine>().Enter<events::EnterSimpleRatingEventGameState>();
        run.Play(1);
        player.Tap("EnterSimpleRatingEvent/startButton");
        ASSERT_TRUE(player.Arrive(201));
        machine.clock.Pass(14 * 86400);
        run.Play(2);
        run.Get<states::GameStateMachine>().Enter<events::FinalRewardRatingEventGameState>();
        run.Play(1);
        player.Tap("FinalRewardSimpleRatingEvent/claimButton", 3);
    }
    std::map<char, int> starts;  // by the town: 1, 2 and that of the event
    const std::string journal = machine.temp.folder.Read("journal.txt").value_or("");
    for (const std::string_view line : Lines(journal)) {
        if (line.starts_with("attribution quest {\"status\":\"Start\"")) {
            constexpr std::string_view name = "\"level_name\":\"";
            ++starts[line.at(line.find(name) + name.size())];
        }
    }
    EXPECT_THAT(starts, testing::ElementsAre(testing::Pair('1', 3), testing::Pair('2', 3),
                                             testing::Pair('M', 2 * 3)));
}

}  // namespace
