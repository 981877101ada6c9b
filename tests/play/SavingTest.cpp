#include "Session.h"

#include "persistence/GameDataStorage.h"
#include "world/Player.h"

#include <gtest/gtest.h>

#include <utility>

namespace {

TEST(Saving, GoesOnWithTheTownAsItWasSaved) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_TRUE(
            std::exchange(run.Get<persistence::GameDataStorage>().miniGameRequirePresentation, false));
        run.Game().Replace<world::SoftCurrency>(1234567);
        run.Minimise(1);
        run.Game().Replace<world::SoftCurrency>(5);
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_GE(run.Game().Get<world::SoftCurrency>().value, 1234567);
    EXPECT_FALSE(run.Get<persistence::GameDataStorage>().miniGameRequirePresentation)
        << "only for new players";
}

TEST(Saving, IsDoneWhenTheProgramIsSetAside) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto saved = [&machine] { return machine.temp.folder.Read("Data/Profile.save"); };
    const auto before = saved();
    run.engine.loop.paused.Raise(true);
    EXPECT_NE(saved(), before);
}

}  // namespace
