#include "Session.h"
#include "economy/BuildingsUpgradeController.h"
#include "engine/core/Text.h"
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
    std::vector<std::string> events;  // but for the step's reward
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

// Each start finds them on the panel again.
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

}  // namespace
