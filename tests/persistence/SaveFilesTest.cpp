#include "../engine/device/FullDisk.h"
#include "engine/core/Log.h"
#include "engine/device/Background.h"
#include "engine/device/TempFolder.h"
#include "persistence/FileStorageService.h"
#include "persistence/MemoryStorageService.h"
#include "persistence/PlainFileStorage.h"
#include "persistence/SaveFiles.h"
#include "persistence/SaveGameUtils.h"

#include <gmock/gmock.h>

#include <future>

namespace {

using namespace persistence;
using testing::ElementsAre;

class SaveFilesTest : public testing::Test, protected TempFolder {
protected:
    std::string Read(const std::string& name = "Profile") {
        using enum SaveFiles::Quality;
        return saves.Read(name, [](const std::string& contents) {
            return contents.starts_with("bad") ? Unusable : contents.starts_with("half") ? Damaged : Whole;
        });
    }

    LogCapture console;
    SaveFiles saves{{folder, "save", std::make_shared<PlainFileStorage>()}};
};

TEST_F(SaveFilesTest, StartsWithoutFiles) {
    EXPECT_EQ(Read(), "");
    EXPECT_EQ(saves.PathForRead("Profile"), folder.Path() + "/Profile.save");
    EXPECT_THAT(console.Take(), ElementsAre("Log: file not exists: Profile"));
    EXPECT_TRUE(saves.Write("Profile", "1"));
    EXPECT_EQ(Read(), "1");
}

TEST_F(SaveFilesTest, TakesTheNextFileWhenOneIsUnreadable) {
    folder.Write("Profile-005.save", "5");
    folder.Write("Profile-017.save", "17");
    folder.Write("Profile-201.save", "201");
    EXPECT_EQ(Read(), "17");
    saves.Write("Profile", "new");
    saves.Write("Profile", "newer");
    EXPECT_EQ(Read(), "newer");

    folder.Write("Profile.save", "bad 1");
    EXPECT_EQ(Read(), "new");
    saves.Write("Profile", "newest");
    EXPECT_EQ(folder.Read("Profile.save.previous"), "new");

    for (const char* file :
         {"Profile.save", "Profile.save.previous", "Profile-005.save", "Profile-017.save"}) {
        folder.Write(file, "bad 2");
    }
    EXPECT_EQ(Read(), "");
    EXPECT_EQ(folder.Read("Profile.save.unreadable"), "bad 1");
    EXPECT_THAT(folder.List(), ElementsAre("Profile-005.save.unreadable", "Profile-017.save.unreadable",
                                           "Profile-201.save", "Profile.save.previous.unreadable",
                                           "Profile.save.unreadable", "Profile.save.unreadable-2"));
}

TEST_F(SaveFilesTest, TakesADamagedFileOnlyWhenNoneIsWhole) {
    saves.Write("Profile", "1");
    saves.Write("Profile", "2");
    folder.Write("Profile.save", "half 1");
    EXPECT_EQ(Read(), "1");
    saves.Write("Profile", "3");
    EXPECT_EQ(folder.Read("Profile.save.previous"), "1") << "the whole one stays";

    folder.Write("Profile.save", "half 2");
    folder.Write("Profile.save.previous", "half 3");
    folder.Write("Profile-017.save", "17");
    EXPECT_EQ(Read(), "half 2") << "rather than the file of an old version";
    EXPECT_EQ(Read(), "half 2") << "when it was killed meanwhile";
    saves.Write("Profile", "4");
    EXPECT_THAT(folder.List(), ElementsAre("Profile-017.save", "Profile.save", "Profile.save.incomplete",
                                           "Profile.save.incomplete-2", "Profile.save.previous.incomplete"));
}

TEST_F(SaveFilesTest, ANewNameReadsTheUsualFilesAndLeavesThemAlone) {
    folder.Write("Profile.save", "bad");
    folder.Write("Profile.save.previous", "half");
    folder.Write("Profile-017.save", "17");
    const std::vector<std::string> files = folder.List();
    EXPECT_EQ(Read("Other"), "half");
    EXPECT_EQ(folder.List(), files);
    saves.Write("Other", "1");
    EXPECT_EQ(Read(), "half");
    EXPECT_EQ(folder.Read("Profile.save.unreadable"), "bad");
}

TEST_F(SaveFilesTest, KeepsTheLastWriteWhenTheNextFails) {
    saves.Write("Profile", "1");
    {
        const FullDisk disk;
        EXPECT_FALSE(saves.Write("Profile", "2"));
    }
    EXPECT_EQ(Read(), "1");
}

TEST_F(SaveFilesTest, MovesAsideWhatIsInTheWay) {
    for (const char* obstacle : {"Profile.save", "Profile.save.new"}) {
        std::filesystem::create_directories(root / "game" / obstacle / "inner");
        EXPECT_TRUE(saves.Write("Profile", obstacle));
        EXPECT_EQ(Read(), obstacle);
        EXPECT_TRUE(std::filesystem::exists(root / "game" / (std::string(obstacle) + ".aside") / "inner"));
    }
    std::filesystem::remove_all(root / "game");
    Folder(root).Write("game", "a file");
    EXPECT_TRUE(saves.Write("Profile", "3"));
    EXPECT_EQ(Folder(root).Read("game.aside"), "a file");
}

TEST_F(SaveFilesTest, KeepAsReadKeepsACopyOfTheFile) {
    saves.Write("Profile", "1");
    Read();
    saves.KeepAsRead("Profile");
    saves.Write("Profile", "2");
    saves.Write("Profile", "3");
    EXPECT_THAT(folder.List(),
                ElementsAre("Profile.save", "Profile.save.incomplete", "Profile.save.previous"));
    EXPECT_EQ(folder.Read("Profile.save.incomplete"), "1");
}

// However slow the disk is, no queue grows.
TEST_F(SaveFilesTest, OnlyTheNewestOfSeveralWritesIsDone) {
    Background background;
    FileStorageService storage(background, {folder, "save", std::make_shared<PlainFileStorage>()});
    std::promise<void> busy;
    background.Run([until = busy.get_future()] { until.wait(); });
    const Promise<bool> first = storage.WriteAsync("Profile", "1");
    const Promise<bool> last = storage.WriteAsync("Profile", "2");
    storage.DeleteAllVersions("Profile");
    storage.WriteAsync("Profile", "3");
    storage.WriteAsync("Profile", "4");
    busy.set_value();
    background.Finish(600);
    EndFrame();
    EXPECT_TRUE(first.Value() && last.Value());
    EXPECT_EQ(folder.Read("Profile.save"), "4");
    EXPECT_THAT(console.Take(), testing::SizeIs(2)) << "one line for each write";
}

TEST_F(SaveFilesTest, DeletesAllVersionsAndNothingElse) {
    const std::vector<std::string> others = {"Profile-1234.save", "Profile.devsave", "Profile.savegame",
                                             "Profile2.save"};
    for (const std::string& file : others) {
        folder.Write(file, "x");
    }
    for (const char* file : {"Profile.save", "Profile.save.previous", "Profile.save.unreadable-2",
                             "Profile-007.save", "Profile-201.save.unreadable"}) {
        folder.Write(file, "x");
    }
    saves.DeleteAllVersions("Profile");
    EXPECT_EQ(folder.List(), others);
}

TEST(SaveGameUtils, ReversesTheBytesOfTheAttachmentForSupport) {
    EXPECT_EQ(persistence::SaveGameUtils::GetEncodedData("abc"),
              "\xAF\xBF\xCF\xDF"
              "cba");
}

TEST_F(SaveFilesTest, ReadsTheFileThatTheVersionHandlingAsksFor) {
    folder.Write("Profile-005.save", "5");
    folder.Write("Towns-005.save", "towns");
    const FullSaveGameInfo old = saves.GetVersionFiles(5);
    EXPECT_EQ(old.ToString(), "Save v5 (2 files(s))");
    const auto read = [&](VersionHandling handling, const char* name) {
        SaveFiles files({folder, "save", std::make_shared<PlainFileStorage>(), handling, old});
        return files.Read(name, [](const std::string&) { return SaveFiles::Quality::Whole; });
    };
    EXPECT_EQ(read(VersionHandling::ExplicitFileName, "Profile"), "");
    EXPECT_EQ(read(VersionHandling::SaveGameInfo, "Tow"), "towns");
    EXPECT_EQ(read(VersionHandling::SaveGameInfo, "Shelter"), "");
    folder.Write("Profile.save", "new");
    EXPECT_EQ(read(VersionHandling::ExplicitFileName, "Profile"), "new");
    EXPECT_EQ(read(VersionHandling::SaveGameInfo, "Profile"), "5");
    EXPECT_EQ(read(VersionHandling::Automatic, "Towns"), "new") << "it has no newer one of its own";
}

TEST(MemoryStorageServiceTest, ServesWhatItWasGiven) {
    LogCapture console;
    MemoryStorageService storage;
    storage.AddFile("Profile", "{}");
    const auto read = [&storage](const char* name) {
        return storage.ReadAsync(name, [](const std::string&) { return SaveFiles::Quality::Whole; }).Value();
    };
    EXPECT_EQ(read("PROFILE"), "{}");
    EXPECT_EQ(read("Other"), "");
    EXPECT_THAT(storage.GetAllVersions("profile"), ElementsAre("profile"));
    EXPECT_ANY_THROW(storage.WriteAsync("Profile", "1"));
}

}  // namespace
