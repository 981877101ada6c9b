#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "foundation/TraceLog.h"

#include <gmock/gmock.h>

using foundation::TraceLog;

namespace {

struct Shop {
    static void Load(int id, const std::string& name) { TraceLog::Print({{"id", id}, {"name", name}}); }
    static void Sell(const std::vector<int>& ids) { TraceLog::Print({{"ids", ids}}); }
    static void Close() { TraceLog::Print(); }
};

TEST(TraceLog, TellsCallsAndTimes) {
    LogCapture console;
    Shop::Load(3, "a");
    Shop::Sell({1, 2});
    Shop::Close();
    TraceLog::Start("Load");
    TraceLog::Pause("Load");
    TraceLog::Stop("Load");
    TraceLog::Stop("Load");
    EXPECT_THAT(console.Take(),
                testing::ElementsAre("Log: Shop.Load( id = 3, name = 'a' )", "Log: Shop.Sell( ids = [1, 2] )",
                                     "Log: Shop.Close()", testing::MatchesRegex("Log: Load : [0-9]+ms"),
                                     "Error: Timer with message 'Load' not found"));
}

TEST(TraceLog, TrackLogsAllMessagesOfAFrameAtItsEnd) {
    EndFrame();
    LogCapture console;
    const std::string number = std::to_string(FrameNumber());
    TraceLog::Track("one");
    TraceLog::Track("two");
    EXPECT_THAT(console.Take(), testing::IsEmpty());
    EndFrame();
    EndFrame();
    EXPECT_THAT(console.Take(), testing::ElementsAre("Error: " + number + " one\n" + number + " two"));
}

}  // namespace
