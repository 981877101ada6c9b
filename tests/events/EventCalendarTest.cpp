#include "../economy/Level.h"
#include "events/EventCalendar.h"
#include "world/Levels.h"

#include <gtest/gtest.h>

namespace {

using State = world::ThematicEventStateType;

// The first comes back; the second begins while it runs.
constexpr const char* calendar = R"([
    {"Id": "Mistvale", "LevelId": 201, "Duration": "3.00:00:00", "RequiredLevel": 2,
     "StartDates": ["2026-01-20T09:00:00Z", "2026-01-09T09:00:00Z"]},
    {"Id": "Park", "LevelId": 202, "Duration": "3.00:00:00", "RequiredLevel": 3,
     "StartDates": ["2026-01-10T09:00:00Z"]}])";

struct Moment {
    const char* now;
    State state;
    const char* event;
    bool isFresh;  // all that was collected before is gone
};

TEST(EventCalendar, LeadsFromEventToEvent) {
    economy::Level level;
    auto& definitions = level.Get<shell::DefinitionsHolder>();
    ASSERT_TRUE(definitions.Replace("ThematicEvents", calendar));
    world::GameWorld& game = level.game;
    game.Replace<world::LevelId>(2);
    events::EventCalendar events(game, definitions, level.profile);
    EXPECT_FALSE(events.Recall());

    const Moment moments[] = {
        {"2026-01-08T09:00:00Z", State::Available, "Mistvale", true},
        {"2026-01-09T08:59:59Z", State::Available, "Mistvale", false},
        {"2026-01-09T09:00:00Z", State::Started, "Mistvale", true},
        {"2026-01-12T08:59:59Z", State::Started, "Mistvale", false},
        {"2026-01-12T09:00:00Z", State::Finished, "Mistvale", false},
        {"2026-01-11T09:00:00Z", State::Finished, "Mistvale", false},  // the clock was corrected
    };
    const auto expect = [&](const Moment& moment) {
        SCOPED_TRACE(moment.now);
        game.Replace<world::ThematicEventScore>(BigInt(12));
        const int saves = level.profile.saves;
        events.Update(*DateTime::Parse(moment.now));
        const auto& event = game.Get<world::CurrentThematicEvent>();
        const bool isSaved = level.profile.saves > saves;
        EXPECT_EQ(event.state, moment.state);
        EXPECT_EQ(event.modelId, moment.event);
        EXPECT_EQ(game.Get<world::ThematicEventScore>().value, BigInt(moment.isFresh ? 0 : 12));
        EXPECT_TRUE(isSaved || !moment.isFresh);
    };
    std::ranges::for_each(moments, expect);
    EXPECT_FALSE(events.IsOver(*DateTime::Parse("2026-01-12T08:59:59Z")));
    EXPECT_TRUE(events.IsOver(*DateTime::Parse("2026-01-12T09:00:00Z")));
    EXPECT_TRUE(events.Recall());

    events.Clear();
    expect({"2026-01-12T09:00:01Z", State::Started, "Park", true});
    EXPECT_EQ(game.Get<world::RequiredLevelThematicEvent>().value, 3);
    events.Clear();
    expect({"2026-02-01T09:00:00Z", State::None, "", false});

    expect({"2026-01-20T10:00:00Z", State::Started, "Mistvale", true});
    expect({"2026-01-08T09:00:00Z", State::Finished, "Mistvale", false});  // the clock was a fortnight ahead
    EXPECT_TRUE(events.IsOver(*DateTime::Parse("2026-01-08T09:00:00Z")));
    events.Clear();

    expect({"2026-01-08T09:00:00Z", State::Available, "Mistvale", true});
    expect({"2026-01-14T09:00:00Z", State::Available, "Mistvale", true});  // the player missed two
    EXPECT_EQ(game.Get<world::CurrentThematicEvent>().startDate, *DateTime::Parse("2026-01-20T09:00:00Z"));
}

}  // namespace
