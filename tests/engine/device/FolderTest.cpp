#include "engine/core/Log.h"
#include "engine/device/FolderClaim.h"
#include "engine/device/TempFolder.h"

#include <gmock/gmock.h>

namespace {

class FolderTest : public testing::Test, protected TempFolder {
protected:
    LogCapture console;
};

TEST_F(FolderTest, KeepsWhatWasWritten) {
    const std::string bytes("a\0b\r\n", 5);
    EXPECT_EQ(folder.Read("Data/Profile.save"), std::nullopt);
    EXPECT_TRUE(folder.Write("Data/Profile.save", "longer than the next"));
    EXPECT_TRUE(folder.Write("Data/Profile.save", bytes));
    EXPECT_TRUE(folder.Append("Data/Log.log", "1"));
    EXPECT_TRUE(folder.Append("Data/Log.log", "2"));
    EXPECT_EQ(folder.Read("Data/Profile.save"), bytes);
    EXPECT_EQ(folder.Read("Data/Log.log"), "12");
    EXPECT_EQ(folder.List("Data"), (std::vector<std::string>{"Log.log", "Profile.save"}));
    EXPECT_EQ(folder.List(), std::vector<std::string>{});
    EXPECT_EQ(console.Take(), std::vector<std::string>{});
}

TEST_F(FolderTest, LeavesTheOldFileWholeWhenWritingFails) {
    ASSERT_TRUE(folder.Write("a", "old"));
    std::filesystem::create_directory(root / "game/a.new");  // where the new file would be prepared
    EXPECT_FALSE(folder.Write("a", "new"));
    EXPECT_EQ(folder.Read("a"), "old");
    EXPECT_THAT(console.Take(), testing::SizeIs(1));
}

TEST_F(FolderTest, RefusesNamesThatLeadOutOfTheFolder) {
    ASSERT_TRUE(Folder(root).Write("secret", "s"));
    ASSERT_TRUE(folder.Write("a", ""));
    for (const std::string& name :
         {std::string("../secret"), std::string("x/../../secret"), (root / "secret").string()}) {
        EXPECT_FALSE(folder.Has(name)) << name;
        EXPECT_FALSE(folder.Read(name)) << name;
        EXPECT_FALSE(folder.Write(name, "x")) << name;
        EXPECT_FALSE(folder.Remove(name)) << name;
        EXPECT_FALSE(folder.Rename("a", name)) << name;
        EXPECT_THAT(folder.List(name), testing::IsEmpty()) << name;
    }
    EXPECT_EQ(Folder(root).Read("secret"), "s");
}

TEST_F(FolderTest, APlayersDataIsForNobodyElse) {
    namespace fs = std::filesystem;
    setenv("XDG_DATA_HOME", root.c_str(), 1);
    fs::create_directory(root / "old");
    fs::permissions(root / "old", fs::perms(0755));
    for (const char* name : {"old", "new"}) {
        EXPECT_TRUE(Folder::Persistent(name).Write("a", ""));
        EXPECT_EQ(fs::status(root / name).permissions(), fs::perms(0700)) << name;
    }
    unsetenv("XDG_DATA_HOME");
}

TEST_F(FolderTest, RenamesAndRemoves) {
    ASSERT_TRUE(folder.Write("a", "1"));
    ASSERT_TRUE(folder.Write("b", "2"));
    EXPECT_TRUE(folder.Rename("a", "b"));
    EXPECT_EQ(folder.Read("b"), "1");
    EXPECT_TRUE(folder.Remove("b"));
    EXPECT_TRUE(folder.Remove("b"));
    EXPECT_FALSE(folder.Has("b"));
}

TEST_F(FolderTest, ACopyStaysAsItIs) {
    ASSERT_TRUE(folder.Write("a", "1"));
    EXPECT_TRUE(folder.Copy("a", "b"));
    ASSERT_TRUE(folder.Write("a", "2"));
    EXPECT_EQ(folder.Read("b"), "1");
    EXPECT_TRUE(folder.Copy("a", "b"));
    EXPECT_EQ(folder.Read("b"), "2");
}

TEST_F(FolderTest, CanBeClaimedByOneAtATime) {
    {
        const FolderClaim claim(folder);
        EXPECT_TRUE(claim.Granted());
        EXPECT_FALSE(FolderClaim(folder, 0).Granted());
    }
    EXPECT_TRUE(FolderClaim(folder, 0).Granted());
}

}  // namespace
