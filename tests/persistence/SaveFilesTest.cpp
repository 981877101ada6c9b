#include "../engine/device/TempFolder.h"
#include "engine/core/Log.h"
#include "persistence/PlainFileStorage.h"
#include "persistence/SaveFiles.h"
#include "persistence/SaveGameUtils.h"

#include <gmock/gmock.h>

namespace {

using namespace persistence;
using testing::ElementsAre;

class SaveFilesTest : public testing::Test, protected TempFolder {
protected:
    std::string Read(const std::string& name = "Profile") {
        return saves.Read(name, [](const std::string& contents) { return !contents.starts_with("bad"); });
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

TEST_F(SaveFilesTest, KeepsTheLastWriteWhenTheNextFails) {
    saves.Write("Profile", "1");
    std::filesystem::create_directory(root /
                                      "game/Profile.save.new");  // where the new file would be prepared
    EXPECT_FALSE(saves.Write("Profile", "2"));
    EXPECT_EQ(Read(), "1");
}

TEST_F(SaveFilesTest, KeepsACopyOfWhatCouldNotBeReadWhole) {
    saves.Write("Profile", "1");
    Read();
    saves.KeepAsRead("Profile");
    saves.Write("Profile", "2");
    saves.Write("Profile", "3");
    EXPECT_THAT(folder.List(),
                ElementsAre("Profile.save", "Profile.save.incomplete", "Profile.save.previous"));
    EXPECT_EQ(folder.Read("Profile.save.incomplete"), "1");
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

TEST(SaveGameUtils, TurnsTheFileAroundForTheSupport) {
    EXPECT_EQ(persistence::SaveGameUtils::GetEncodedData("abc"),
              "\xAF\xBF\xCF\xDF"
              "cba");
}

}  // namespace
