#include "../engine/device/FullDisk.h"
#include "SavedGame.h"
#include "engine/core/Log.h"
#include "engine/device/TempFolder.h"
#include "persistence/EncryptedFileStorage.h"

#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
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
    folder.Write(file, whole.substr(0, whole.size() - 32));
    SavedGame next(folder);
    EXPECT_TRUE(next.Load());
    EXPECT_EQ(next.Index(), 1);
    EXPECT_THAT(folder.List("Data"), ElementsAre("Profile.save.previous", "Profile.save.unreadable"));
}

TEST_F(PlayerProfileServiceTest, KeepsACopyOfAFileWithUnknownRecords) {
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

TEST_F(PlayerProfileServiceTest, RepeatsAFailedWriteAtTheEnd) {
    {
        SavedGame game(folder);
        game.Load();
        game.Write();
        const FullDisk disk;
        game.Write();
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

TEST_F(PlayerProfileServiceTest, PrefersAWholeCopyToADamagedOne) {
    using enum PlayerProfileService::ServerCopy;
    const std::string whole = R"({"t":"Data.ProfileJsonData","v":{"Index":5}})";
    const std::string damaged = R"({"t":"Data.ProfileJsonData","v":{"Index":9,"Locations":-1}})";
    const auto start = [&](const std::string& saved, const std::string& onServer) {
        folder.Write(file, EncryptedFileStorage(SavedGame::cipher).Encode(saved));
        SavedGame game(folder);
        game.Load();
        return game.profiles.TryReplaceProfileFromJson(onServer);
    };
    EXPECT_EQ(start(damaged, whole), Taken);
    EXPECT_THAT(folder.List("Data"), ElementsAre("Profile.save"));
    EXPECT_EQ(start(whole, damaged), NotNewer);
    EXPECT_THAT(folder.List("Data"), ElementsAre("Profile.save", "Profile.save.server"));
}

// Neither the letters of a name nor the last bytes of the file can change unnoticed.
TEST_F(PlayerProfileServiceTest, RecognisesEachDamagedByte) {
    {
        SavedGame game(folder);
        game.Load();
        game.Write();
        game.Profile().locations = {{std::make_shared<ProfileLocationData>()}};
        game.Profile().locations->front()->id = "a city with a long name";
        game.Write();
    }
    const std::string saved = *folder.Read(file);
    SavedGame game(folder);
    for (std::size_t i = 0; i < saved.size(); ++i) {
        std::string bytes = saved;
        bytes[i] = static_cast<char>(bytes[i] ^ (1 << i % 8));
        std::ofstream(folder.Path() + "/" + file) << bytes;  // unlike a save, this doesn't wait for the disk
        ASSERT_TRUE(game.Load());
        ASSERT_EQ(game.Profile().locations.has_value(), game.Index() == 2) << i;
        if (game.Index() == 2) {
            ASSERT_EQ(game.Profile().locations->front()->id, "a city with a long name");
        }
    }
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

// Writes endlessly and reports the number of each finished write.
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
