#include "../engine/device/TempFolder.h"
#include "SavedGame.h"
#include "engine/core/Log.h"
#include "persistence/EncryptedFileStorage.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

namespace {

using namespace persistence;
using testing::Contains;
using testing::ElementsAre;

class PlayerProfileServiceTest : public testing::Test, protected TempFolder {
protected:
    LogCapture console;
    const std::string file = "Data/Profile.save";
};

TEST_F(PlayerProfileServiceTest, CountsItsWrites) {
    {
        SavedGame game(folder);
        EXPECT_FALSE(game.Load());
        EXPECT_EQ(game.Index(), 0);
        game.Write();
        game.profiles.WriteAsync();
        game.Write();
    }
    SavedGame next(folder);
    EXPECT_TRUE(next.Load());
    EXPECT_TRUE(next.profiles.IsLoadedFromSave());
    EXPECT_EQ(next.Index(), 3);
}

TEST_F(PlayerProfileServiceTest, LoadsThePreviousWriteWhenTheLastIsCut) {
    {
        SavedGame game(folder);
        game.Load();
        game.Write();
        game.Write();
    }
    const std::string whole = *folder.Read(file);
    folder.Write(file, whole.substr(0, whole.size() - 16));
    SavedGame next(folder);
    EXPECT_TRUE(next.Load());
    EXPECT_EQ(next.Index(), 1);
    EXPECT_THAT(folder.List("Data"), ElementsAre("Profile.save.previous", "Profile.save.unreadable"));
}

TEST_F(PlayerProfileServiceTest, KeepsTheFileOfWhichSomethingWasLost) {
    folder.Write(
        file, EncryptedFileStorage(SavedGame::cipher)
                  .Encode(R"({"t":"Data.ProfileJsonData","v":{"Index":7,"Global":[{"t":"A.B","v":{}}]}})"));
    SavedGame game(folder);
    EXPECT_TRUE(game.Load());
    EXPECT_THAT(console.Take(), Contains("Error: Global[0]: unknown class \"A.B\""));
    EXPECT_EQ(game.profiles.SerializeProfileToJson(),
              R"({"t":"Data.ProfileJsonData","v":{"Version":1,"Index":7,"Global":[]}})");
    game.Write();
    EXPECT_THAT(folder.List("Data"), Contains("Profile.save.incomplete"));
}

TEST_F(PlayerProfileServiceTest, WritesAgainAtTheEndWhatFailedBefore) {
    const std::filesystem::path blocked = root / "game/Data/Profile.save.new";
    {
        SavedGame game(folder);
        game.Load();
        game.Write();
        std::filesystem::create_directory(blocked);
        game.Write();
        std::filesystem::remove(blocked);
    }
    SavedGame next(folder);
    next.Load();
    EXPECT_EQ(next.Index(), 3);
}

TEST_F(PlayerProfileServiceTest, TakesOnlyANewerCopyFromTheServer) {
    using enum PlayerProfileService::ServerCopy;
    const auto copy = [](const char* index) {
        return std::string(R"({"t":"Data.ProfileJsonData","v":{"Index":)") + index + "}}";
    };
    SavedGame game(folder);
    game.Load();
    EXPECT_EQ(game.profiles.TryReplaceProfileFromJson(copy("7")), Taken);
    EXPECT_EQ(game.profiles.TryReplaceProfileFromJson(copy("7")), NotNewer);
    EXPECT_EQ(game.profiles.TryReplaceProfileFromJson("<html>"), Unreadable);
    EXPECT_EQ(game.profiles.TryReplaceProfileFromJson(copy("8")), Taken);
    game.Write();
    EXPECT_EQ(game.Index(), 9);
}

TEST_F(PlayerProfileServiceTest, ResetsAndDeletes) {
    SavedGame game(folder);
    game.Load();
    ProfileData& profile = *game.profiles.LocalRawData();
    profile.index = 4;
    profile.system.emplace();
    profile.global.emplace();
    profile.locations = {{std::make_shared<ProfileLocationData>()}};
    game.profiles.ResetAllProgress();
    EXPECT_EQ(game.profiles.SerializeProfileToJson(),
              R"({"t":"Data.ProfileJsonData","v":{"Version":1,"Index":4,"System":[],"Locations":[]}})");
    game.Write();
    game.profiles.DeleteAll();
    EXPECT_EQ(game.Index(), 0);
    game.Write();
    EXPECT_THAT(folder.List("Data"), ElementsAre("Profile.save"));
    EXPECT_EQ(game.Index(), 1);
}

// Writes without end and tells the number of each finished write.
[[noreturn]] void WriteUntilKilled(const Folder& folder, int teller) {
    ShowInformation(false);
    SavedGame game(folder);
    game.Load();
    for (;;) {
        game.Write();
        const int index = game.Index();
        if (write(teller, &index, sizeof index) != sizeof index) {
            _exit(1);
        }
    }
}

TEST_F(PlayerProfileServiceTest, LosesNothingWhenItIsKilled) {
    std::mt19937 random(7);
    int finished = 0;
    for (int i = 0; i < 200; ++i) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0) {
            close(ends[0]);
            WriteUntilKilled(folder, ends[1]);
        }
        close(ends[1]);
        ASSERT_EQ(read(ends[0], &finished, sizeof finished), sizeof finished);
        usleep(std::uniform_int_distribution<useconds_t>(0, 4000)(random));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(ends[0], &finished, sizeof finished) == sizeof finished) {
        }
        close(ends[0]);

        SavedGame game(folder);
        game.Load();
        ASSERT_THAT(game.Index(), testing::AnyOf(finished, finished + 1));
        finished = game.Index();
    }
}

}  // namespace
