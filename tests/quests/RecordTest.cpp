#include "../economy/Level.h"
#include "definitions/Quests.h"
#include "events/CurrentEvent.h"
#include "quests/QuestRecord.h"
#include "world/Levels.h"

#include <gtest/gtest.h>

namespace {

constexpr const char* ranks = R"([{"_eventId": "Mistvale", "_thematicEventsRankModels": [
    {"RankId": 1, "QuestsCount": 0}, {"RankId": 2, "QuestsCount": 1}, {"RankId": 3, "QuestsCount": 3},
    {"RankId": 4, "QuestsCount": 4}, {"RankId": 5, "QuestsCount": 5}]}])";

// A rank, and the quests that were collected on the way to the next one.
struct Step {
    int rank;
    int collected;
    std::string shown;  // on the panel, before and after one more
    int nextRank;
    int nextCollected;
};

TEST(QuestRecord, LeadsFromRankToRankInAnEvent) {
    economy::Level level;
    level.profile.location = "201";
    level.game.Replace<world::CurrentThematicEvent>(world::ThematicEventStateType::Started, "Mistvale", 201,
                                                    DateTime(), Duration(), true);
    auto& definitions = level.Get<shell::DefinitionsHolder>();
    ASSERT_TRUE(definitions.Replace("ThematicEventsRanks", ranks));
    const events::CurrentEvent event(level.game, definitions);
    quests::QuestRecord record(level.game, level.Get<economy::LevelsService>(), event);
    const auto shown = [&record] {
        const auto [completed, required] = record.GetProgress();
        return std::to_string(completed) + "/" + std::to_string(required);
    };
    definitions::Quest quest;
    for (const auto& [rank, collected, seen, nextRank, nextCollected] :
         {Step{2, 1, "1/3 2/3", 2, 2}, Step{2, 2, "2/3 0/4", 3, 0}, Step{4, 3, "1/1 1/1", 4, 4},
          Step{3, 3, "3/4 1/1", 4, 0}}) {
        level.game.Replace<world::ThematicEventsRank>(collected, rank, false);
        const std::string before = shown();
        ++quest.id;
        record.Finish(quest);
        record.Collect(quest);
        EXPECT_EQ(before + " " + shown(), seen);
        const auto& now = level.game.Get<world::ThematicEventsRank>();
        EXPECT_EQ(now.currentRank, nextRank);
        EXPECT_EQ(now.rankQuestsCompletedCount, nextCollected);
        EXPECT_EQ(now.needAlert, nextRank != rank);
    }
    record.PutBack();
    EXPECT_EQ(shown(), "3/4");
    EXPECT_FALSE(record.IsCollected(quest.id));
    EXPECT_EQ(level.game.Get<world::ThematicEventCompletedQuests>().value, 3);
    level.game.Replace<world::CurrentThematicEvent>(world::ThematicEventStateType::Finished, "Mistvale", 201,
                                                    DateTime(), Duration(), true);
    EXPECT_EQ(shown(), "3/4") << "the way to the next rank, also behind the news that the event is over";
}

}  // namespace
