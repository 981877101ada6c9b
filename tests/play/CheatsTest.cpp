#include "Session.h"
#include "shell/Console.h"
#include "workbench/GameCheats.h"
#include "world/Levels.h"
#include "world/Player.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace {

TEST(GameCheats, LeadToTheNextLevelAndBackToTheBeginning) {
    play::Machine machine;
    {
        play::Session run(machine);
        shell::Console console;
        const workbench::GameCheats cheats(console, run.engine, run.game);
        console.Run("Go to next level");  // there is no level yet
        ASSERT_TRUE(run.ToFarm());
        console.Run("Go to next level");
        run.Play(.1);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_EQ(run.Game().Get<world::LevelId>().value, 2);
        const auto entities = std::ranges::find(console.Pages(), "Entities", &shell::Console::Page::name);
        ASSERT_NE(entities, console.Pages().end());
        EXPECT_THAT(entities->text(), testing::HasSubstr("Milk_Manager"));
        const double gems = run.Game().Get<world::HardCurrency>().value;
        console.Run("Dispose AssetProvider");
        console.Run("Store: buy a subscription");
        run.Play(2);
        EXPECT_EQ(run.Game().Get<world::HardCurrency>().value, gems + 10);
        console.Run("Delete save");
        run.Play(1);
        run.Close();
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(run.Game().Get<world::LevelId>().value, 1);
}

}  // namespace
