#include "towns/ChangeLevelController.h"
#include "workbench/Life.h"
#include "workbench/LifeTool.h"

#include <gtest/gtest.h>

namespace {

using workbench::Visit;

TEST(Life, GoesOnWhereThePlayerLeft) {
    std::vector<Visit> visits;
    workbench::Live({"curious", {}, true}, {.days = 2, .first = {9, 3}, .visits = {{20, 1}}}, 1,
                    [&](const Visit& visit) { visits.push_back(visit); });
    ASSERT_EQ(visits.size(), 2);
    EXPECT_GT(visits[0].notes.purchases, 20);
    EXPECT_GT(visits[1].notes.purchases, 20) << "the absence was paid";
    EXPECT_EQ(visits[1].notes.secondsInTown.count(1), 1);
    EXPECT_FALSE(visits[1].notes.hasFinished);
}

TEST(Life, AVisitMayEndBetweenTwoTowns) {
    workbench::Machine machine;
    workbench::Session run(machine);
    while (!run.IsOnFarm()) {
        run.Play(1);
    }
    run.Get<towns::ChangeLevelController>().StartNewLevel(2);
    while (run.HasLevel()) {
        run.Play(.1);
    }
    workbench::Visitor visitor(run, {});
    visitor.Play(0);
    EXPECT_FALSE(visitor.Notes().hasFinished);
}

TEST(Life, ReadVisitsTakesHoursAndMinutes) {
    const auto visits = workbench::ReadVisits("8:10,20:7.5").value();
    ASSERT_EQ(visits.size(), 2);
    EXPECT_EQ(visits[1].hour, 20);
    EXPECT_EQ(visits[1].minutes, 7.5);
    for (const char* wrong : {"", "8", "8:", "8:0", "8:10,x", ":5", "24:5", "8:inf"}) {
        EXPECT_FALSE(workbench::ReadVisits(wrong)) << wrong;
    }
}

}  // namespace
