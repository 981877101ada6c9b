#include "Player.h"
#include "Town.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

// A finger rests on the button for a moment, and the button gives way.
void Press(play::Town& town, const char* button, Vec2 part) {
    Loop& loop = town.engine.loop;
    loop.Layout();
    const auto& all = loop.InSight().All();
    const auto seen = std::ranges::find(all, loop.Find(button), &Seen::object);
    ASSERT_NE(seen, all.end()) << button;
    loop.touch.Down(0, seen->toScreen * seen->object->Bounds().At(part), loop.InSight());
    town.Play(.1, 1 / 60.f);
    loop.Layout();
    loop.touch.Up(0, loop.InSight());
    town.Play(1);
}

TEST(Taps, OpenAWindowFromAnyPointOfItsButtonAndTheBackKeyClosesIt) {
    play::Town town;
    play::Player player(town);
    town.Play(1);
    const struct {
        const char* button;
        const char* window;
    } ways[] = {{"shopBtn", "Shop"}, {"managersBtn", "Managers"}, {"enterSettings", "Settings"}};
    for (const auto& [button, window] : ways) {
        for (const Vec2 part : {Vec2{.01f, .05f}, Vec2{.99f, .05f}, Vec2{.5f, .5f}, Vec2{.99f, .99f}}) {
            Press(town, button, part);
            EXPECT_TRUE(player.Sees(window)) << part.x << ", " << part.y;
            town.engine.loop.back.Raise();
            town.Play(1);
            EXPECT_FALSE(player.Sees(window));
        }
    }
}

TEST(Taps, HoldBackTheDailyBonus) {
    play::Town town(2);
    play::Player player(town);
    town.hasInterruptions = true;
    for (int i = 0; i < 12; ++i) {
        town.engine.loop.TapAt({270, 480});
        town.Play(1.5);
    }
    EXPECT_FALSE(player.Sees("DailyBonus"));
    town.Play(3);
    EXPECT_TRUE(player.Sees("DailyBonus"));
}

}  // namespace
