#include "engine/core/Log.h"
#include "engine/device/Background.h"

#include <gmock/gmock.h>

#include <future>
#include <stdexcept>

namespace {

TEST(BackgroundTest, GivesResultsToTheMainThread) {
    const LogCapture console;
    Background background;
    std::string order;
    const Promise<> first = background.Run([&] { order += "a"; });
    const Promise<std::string> second =
        background.Run([&] { return order += OnMainThread() ? "main" : "b"; });
    const Promise<int> third = background.Run([]() -> int { throw std::runtime_error("disk full"); });
    background.Finish();
    EXPECT_TRUE(second.Pending());
    EndFrame();
    EXPECT_TRUE(first.Done());
    EXPECT_EQ(second.Value(), "ab");
    EXPECT_TRUE(third.Failed());
}

TEST(BackgroundTest, TheDestructorFinishesAllTasks) {
    int done = 0;
    {
        Background background;
        for (int i = 0; i < 10; ++i) {
            background.Run([&] { ++done; });
        }
    }
    EXPECT_EQ(done, 10);
}

TEST(BackgroundTest, WaitsForALimitedTime) {
    LogCapture console;
    std::promise<void> disk;
    Background background;
    const Promise<> written = background.Run([answer = disk.get_future()]() mutable { answer.wait(); });
    background.Finish(.01);
    EXPECT_THAT(console.Take(), testing::SizeIs(1));
    disk.set_value();
    background.Finish();
    EXPECT_THAT(console.Take(), testing::IsEmpty());
}

}  // namespace
