#include "Town.h"
#include "definitions/Levels.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/stage/Loop.h"
#include "quests/GlobalQuestController.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

using quests::GlobalQuestController;
using quests::Quest;

namespace {

std::string OnPanel(play::Session& run) {
    std::string ids;
    for (const Quest* quest : run.Get<GlobalQuestController>().CurrentQuests()) {
        ids += std::to_string(quest->Model().id) + (quest->IsCompleted() ? "! " : " ");
    }
    return ids;
}

TEST(Quests, FirstLook) {
    play::Town town;
    EXPECT_EQ(OnPanel(town), "1 2 3 ");
    EXPECT_EQ(town.engine.loop.Text("quest1/questText"), "x");
    EXPECT_EQ(town.engine.loop.Text("quest1/progressText"), "x");
    EXPECT_EQ(town.engine.loop.Text("progressStatus"), "x");
    town.Play(1);
    EXPECT_TRUE(town.engine.loop.Find("quest1/questText")->ActiveInHierarchy());
}

}  // namespace
