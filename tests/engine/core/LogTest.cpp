#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/core/PromiseLog.h"

#include <gmock/gmock.h>

#include <stdexcept>
#include <thread>

namespace {

using Lines = std::vector<std::string>;

class LogTest : public testing::Test {
protected:
    LogTest() {
        Logged().Subscribe(life, [this](const LogLine& line) { heard.push_back(line.text); });
    }

    LogCapture console;
    Lines heard;
    Lifetime life;
};

TEST_F(LogTest, DropsInformationThatIsSwitchedOff) {
    LogInfo("a");
    ShowInformation(false);
    LogInfo("b");
    LogWarning("c");
    LogTagged("Mail", LogLevel::Log, "d");
    ShowInformation(true);
    LogTagged("Mail", LogLevel::Assert, "e");
    EXPECT_EQ(console.Take(), (Lines{"Log: a", "Warning: c"}));
    EXPECT_EQ(heard, (Lines{"a", "c", "d", "e"}));
}

TEST_F(LogTest, SaysTheSameFaultOnce) {
    for (int frame = 0; frame < 3; ++frame) {
        LogOnce(LogLevel::Error, "No such picture: cow");
    }
    EXPECT_EQ(console.Take(), Lines{"Error: No such picture: cow"});
}

TEST_F(LogTest, NamesTheLineOfCode) {
    std::string trace;
    Logged().Subscribe(life, [&](const LogLine& line) { trace = line.trace; });
    LogInfo("a");
    EXPECT_THAT(trace, testing::HasSubstr("LogTest.cpp:"));
}

TEST_F(LogTest, ComesToTheMainThreadWithTheEndOfTheFrame) {
    std::thread([] { LogError("far away"); }).join();
    EXPECT_EQ(console.Take(), Lines{"Error: far away"});
    EXPECT_EQ(heard, Lines{});
    EndFrame();
    EXPECT_EQ(heard, Lines{"far away"});
}

TEST_F(LogTest, LogsAMessageAndReturnsThePromise) {
    Deferred<int> price;
    const Promise<int> asked = LogWarning(Log(price.Get(), "a"), "b");
    price.Complete(5);
    EXPECT_EQ(asked.Value(), 5);
    EXPECT_EQ(console.Take(), (Lines{"Log: a", "Warning: b"}));
}

TEST_F(LogTest, SurvivesAHandlerThatFails) {
    Logged().Subscribe(life, [](const LogLine&) { throw std::runtime_error("disk full"); });
    LogInfo("a");
    LogInfo("b");
    EXPECT_EQ(console.Take(), (Lines{"Log: a", "Exception: disk full", "Log: b", "Exception: disk full"}));
    EXPECT_EQ(heard, (Lines{"a", "b"}));
}

}  // namespace
