#include "Session.h"
#include "world/Player.h"

#include <gtest/gtest.h>

namespace {

using State = world::ThematicEventStateType;

TEST(Events, ComeAndGoByTheTrustedClock) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-12-25T08:00:00Z");
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto expect = [&run](State state, const char* start) {
        const auto& event = run.Game().Get<world::CurrentThematicEvent>();
        EXPECT_EQ(event.state, state);
        EXPECT_EQ(event.startDate.ToText(), start);
    };
    expect(State::Available, "2026-12-25T09:00:00Z");
    machine.clock.now = *DateTime::Parse("2027-01-09T09:00:00Z");  // by the player
    run.Play(2);
    expect(State::Available, "2026-12-25T09:00:00Z");
    machine.clock.Pass(3600);
    run.Play(2);
    expect(State::Started, "2026-12-25T09:00:00Z");
    machine.clock.Pass(3 * 86400);
    run.Play(4);  // nobody was there
    expect(State::Available, "2027-01-08T09:00:00Z");
}

}  // namespace
