#include "Session.h"
#include "economy/BuildingsUpgradeController.h"
#include "engine/core/JsonNode.h"
#include "engine/core/Log.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace play;

namespace {

using Notes = std::vector<std::string>;

// The events that wait until the platform can be reached.
Notes Sent(const Machine& machine, const Notes& ofInterest) {
    Notes sent;
    for (const JsonNode& event : ParseJson(machine.temp.folder.Read("_eventStash").value_or("[]")).members) {
        const std::string name = event.Find(event.Find("event_type") ? "event_type" : "event_name")->text;
        if (std::ranges::count(ofInterest, name) > 0) {
            sent.push_back(name);
        }
    }
    return sent;
}

void EnterNextStep(Session& run) {
    const Entity farm = world::GetBuildingEntity(run.Game(), 2);
    farm.Set<world::Opened>(true);
    run.Play(1);
    const int missing = farm.Get<world::BuildingUpgradePrice>().step.nextStepLevel -
                        farm.Get<world::BuildingConfig>().upgradeCount;
    run.Get<economy::BuildingsUpgradeController>().AddUpgrades(farm, missing);
}

TEST(Analytics, HearEverythingOnceInEachTown) {
    Machine machine;
    machine.config.endpoints.platformUris = {"http://127.0.0.1:1/"};
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EnterNextStep(run);
    run.LeaveFor(2);
    ASSERT_TRUE(run.ToFarm());
    EnterNextStep(run);
    run.Minimise(10);
    EXPECT_EQ(
        Sent(machine, {"log_load_time", "launch", "level", "level_item", "currency_spend", "level_step"}),
        (Notes{"log_load_time", "launch", "level_item", "currency_spend", "level_step", "level", "level_item",
               "currency_spend", "level_step"}));
}

// At its start, the game switches off lines that players' logs don't need.
TEST(Analytics, ReachTheLogOfThePartnersBuild) {
    Machine machine;
    machine.config.buildType = shell::BuildType::China;
    Notes lines;
    Lifetime life;
    Logged().Subscribe(life, [&lines](const LogLine& line) { lines.push_back(line.text); });
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EnterNextStep(run);
    EXPECT_EQ(
        std::ranges::count(lines, "<color=blue>MarluneCustomEvent</color> eventName Core [OpenFarm, 001_02]"),
        1);
}

}  // namespace
