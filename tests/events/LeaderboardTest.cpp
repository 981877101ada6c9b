#include "../economy/Level.h"
#include "engine/core/Log.h"
#include "events/CurrentEvent.h"
#include "events/ThematicEventsLeaderboardController.h"
#include "world/Levels.h"

#include <gmock/gmock.h>

namespace {

struct Standing {
    int hours;  // since the start
    int score;
    int tier;
    float percent;
    int toNext;
};

TEST(Leaderboard, EstimatesThePlace) {
    economy::Level level;
    const DateTime start = *DateTime::Parse("2026-12-25T09:00:00Z");
    const auto begin = [&](int town) {
        level.game.Replace<world::CurrentThematicEvent>(world::ThematicEventStateType::Started, "Mistvale",
                                                        town, start, Duration::Seconds(3 * 86400), true);
    };
    Random random{1};
    const auto& definitions = level.Get<shell::DefinitionsHolder>();
    const events::CurrentEvent event(level.game, definitions);
    const events::ThematicEventsLeaderboardController leaderboard(level.game, event, definitions, random);
    EXPECT_FALSE(leaderboard.GetCurrentLeaderboardPlayerData(start));

    begin(201);
    level.game.Replace<world::LevelId>(201);
    for (const auto& [hours, score, tier, percent, toNext] :
         {Standing{24, 100, 3, 16.56f, 28}, Standing{24, 204, 1, .1f, 0}, Standing{24, 0, 5, 100, 32},
          Standing{0, 0, 5, 100, 20}, Standing{0, 60, 3, 17.5f, 20}, Standing{-5, 20, 4, 50, 20}}) {
        SCOPED_TRACE(std::to_string(hours) + " h, " + std::to_string(score));
        level.game.Replace<world::ThematicEventScore>(BigInt(score));
        const auto place =
            leaderboard.GetCurrentLeaderboardPlayerData(start + Duration::Seconds(3600 * hours));
        ASSERT_TRUE(place);
        EXPECT_EQ(place->tierId, tier);
        EXPECT_NEAR(place->percent, percent, .005);
        EXPECT_EQ(place->nextTierScore, toNext);
    }

    begin(2);  // a city, not an event's town
    LogCapture log;
    EXPECT_EQ(leaderboard.GetCurrentLeaderboardPlayerData(start)->percent, 0);
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
}

}  // namespace
