#include "engine/core/Log.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/TempFolder.h"
#include "foundation/FileLogHandler.h"
#include "foundation/MemoryLogHandler.h"

#include <gmock/gmock.h>

#include <optional>

using namespace foundation;

namespace {

using Lines = std::vector<std::string>;

class FileLogTest : public testing::Test, protected TempFolder {
protected:
    void Start(std::size_t maxFileSize = 1000) {
        log.emplace(FileLogHandler::Settings{folder, "Log_Test", maxFileSize}, "Header", clock);
    }
    std::string File(int index) {
        return folder.Read("Log_Test_2026_01_09_09_00_00_" + std::to_string(index) + ".log")
            .value_or("no file");
    }

    LogCapture console;
    FakeDeviceClock clock;
    std::optional<FileLogHandler> log;
};

TEST_F(FileLogTest, WritesLinesInLocalTime) {
    clock.offset = 3600;
    Start();
    LogTagged("ErrorHandling", LogLevel::Exception, "a\nb");
    EXPECT_EQ(File(1), "Header[2026-01-09 10:00:00] [ErrorHandling] [Exception] a\nb\n");
    LogWarning("c");
    EXPECT_THAT(File(1), testing::HasSubstr("] [Engine] [Warning] c\ntests/foundation/FileLogTest.cpp:"));
    log.reset();
    LogWarning("late");
    EXPECT_THAT(File(1), testing::Not(testing::HasSubstr("late")));
}

TEST_F(FileLogTest, GoesOnInANewFileAfterTheRecordThatFillsOne) {
    const std::size_t line = std::string_view("[2026-01-09 10:00:00] [Tag] [Log] ü\n").size() - 1;
    Start(6 + line);
    LogTagged("Tag", LogLevel::Log, "ü");
    EXPECT_EQ(File(2), "no file");
    LogTagged("Tag", LogLevel::Log, "b");
    EXPECT_THAT(File(1), testing::EndsWith("b\n"));
    EXPECT_EQ(File(2), "Header");
}

TEST_F(FileLogTest, RemovesFilesOfEarlierDays) {
    clock.now = DeviceClock().Now();
    for (const char* name : {"Log_Test_a_1.log", "Log_Test_b_1.log", "Log_Other_1.log"}) {
        folder.Write(name, "");
    }
    const auto yesterday = std::filesystem::file_time_type::clock::now() - std::chrono::hours(24);
    std::filesystem::last_write_time(folder.Path() + "/Log_Test_a_1.log", yesterday);
    std::filesystem::last_write_time(folder.Path() + "/Log_Other_1.log", yesterday);
    Start();
    EXPECT_FALSE(folder.Has("Log_Test_a_1.log"));
    EXPECT_TRUE(folder.Has("Log_Test_b_1.log"));
    EXPECT_TRUE(folder.Has("Log_Other_1.log"));
}

TEST_F(FileLogTest, TriesANewFileAMinuteAfterAFailure) {
    Start();
    std::filesystem::rename(folder.Path(), root / "away");
    Folder(root).Write("game", "no folder");
    LogInfo("a");
    LogInfo("b");
    const Lines lines = console.Take();
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines[0], "Log: a");
    EXPECT_THAT(lines[1], testing::StartsWith("Error: Can't write "));
    EXPECT_EQ(lines[2], "Log: b");

    std::filesystem::remove(folder.Path());
    clock.sinceBoot += 59;
    LogInfo("c");
    EXPECT_EQ(File(2), "no file");
    clock.sinceBoot += 1;
    LogInfo("d");
    EXPECT_THAT(File(2), testing::StartsWith("Header["));
}

TEST_F(FileLogTest, KeepsTheLastLinesInMemory) {
    const MemoryLogHandler memory("Header", 100, clock);
    EXPECT_EQ(memory.GetFullLogTxt(), "Header\n");
    for (const char* text : {"a", "b", "c"}) {
        LogTagged("T", LogLevel::Log, text);
    }
    EXPECT_EQ(memory.GetFullLogTxt(),
              "Header\n[2026-01-09 09:00:00] [T] [Log] b\n[2026-01-09 09:00:00] [T] [Log] c\n");
    LogTagged("T", LogLevel::Log, std::string(100, 'd'));
    EXPECT_EQ(memory.GetFullLogTxt(), "Header\n");
}

}  // namespace
