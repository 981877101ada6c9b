#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Background.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"

#include <gmock/gmock.h>

namespace {

class PreferencesTest : public testing::Test, protected TempFolder {
protected:
    std::string File() {
        background.Finish();
        return folder.Read("preferences.csv").value_or("no file");
    }

    Background background;
    Clock clock;
    LogCapture console;
};

TEST_F(PreferencesTest, OutliveTheRun) {
    {
        Preferences preferences(folder, background, clock);
        preferences.Set("Agreements.Accepted", true);
        preferences.Set("volume", .3f);
        preferences.Set("name", " a,\"b\"\r\n");
        preferences.Set("gone", 1);
        preferences.Remove("gone");
    }
    background.Finish();
    const Preferences preferences(folder, background, clock);
    EXPECT_EQ(preferences.Int("Agreements.Accepted"), 1);
    EXPECT_EQ(preferences.Float("volume"), .3f);
    EXPECT_EQ(preferences.Text("name"), " a,\"b\"\r\n");
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_EQ(preferences.Int("name", 5), 5);
    EXPECT_EQ(preferences.Text("missing", "else"), "else");
    EXPECT_EQ(console.Take(), std::vector<std::string>{});
}

TEST_F(PreferencesTest, AreWrittenASecondAfterAChange) {
    Preferences preferences(folder, background, clock);
    preferences.Set("a", 1);
    clock.Step(.5);
    EXPECT_EQ(File(), "no file");
    clock.Step(.5);
    EXPECT_EQ(File(), "a,int,1\n");
    folder.Remove("preferences.csv");
    preferences.Set("a", 1);
    preferences.Remove("b");
    clock.Step(1);
    preferences.Save();
    EXPECT_EQ(File(), "no file");
}

TEST_F(PreferencesTest, KeepADamagedFileAside) {
    const std::string damaged = "a,int,1\nb,int,x\nc\nd,text,2,3\n\"e,text";
    folder.Write("preferences.csv", damaged);
    Preferences preferences(folder, background, clock);
    EXPECT_EQ(preferences.Int("a"), 1);
    EXPECT_FALSE(preferences.Has("b"));
    EXPECT_EQ(folder.Read("preferences.damaged.csv"), damaged);
    EXPECT_THAT(console.Take(), testing::SizeIs(1));
    preferences.Save();
    EXPECT_EQ(File(), "a,int,1\n");
}

}  // namespace
