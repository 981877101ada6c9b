#include "SavedProgram.h"
#include "definitions/Shop.h"
#include "engine/core/Log.h"
#include "engine/device/Document.h"
#include "engine/device/TempFolder.h"
#include "persistence/GameDataStorage.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/ViewState.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace {

using namespace persistence;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

std::string EveryRecord() {
    std::string text = ReadText(Folder("tests/persistence"), "EveryRecord.json");
    std::erase_if(text, [](char letter) { return letter == ' ' || letter == '\n'; });
    return text;
}

// The text with one place changed.
std::string With(std::string_view next, std::string_view old, std::string text = EveryRecord()) {
    const std::size_t at = text.find(old);
    EXPECT_NE(at, text.npos) << old;
    return at == text.npos ? text : text.replace(at, old.size(), next);
}

// One member per line, so that a failed test shows only the difference.
std::string Lines(std::string text) {
    std::ranges::replace(text, ',', '\n');
    return text;
}

class SavedLevelTest : public testing::Test, protected TempFolder {
protected:
    void GiveSave(const std::string& text) const {
        folder.Write("Data/Profile.devsave", text);
        folder.Remove("Data/Profile.devsave.previous");
    }

    FakeDeviceClock deviceClock;
    LogCapture console;
};

TEST_F(SavedLevelTest, RestoresEveryKindOfRecord) {
    GiveSave(EveryRecord());
    SavedProgram program(folder, deviceClock);
    program.Enter("3").Set<world::UseEventPieCurrency>(true);
    program.Pass();
    EXPECT_EQ(Lines(program.Save()), Lines(With("43", "42")));
    EXPECT_TRUE(program.app.Get<GameDataStorage>().isNoAds);
}

TEST_F(SavedLevelTest, KeepsTheTimeOfLeavingUntilTheWelcome) {
    GiveSave(EveryRecord());
    SavedProgram program(folder, deviceClock);
    world::GameWorld& game = program.Enter("3");
    program.Pass();
    EXPECT_THAT(program.Save(), Not(HasSubstr("T09:00:00Z")));
    game.Remove<world::WelcomeBackPending>();
    EXPECT_THAT(program.Save(), Not(HasSubstr("T08:00:00Z")));
}

TEST_F(SavedLevelTest, KeepsTheCityWhileTheNextLevelIsIncomplete) {
    GiveSave(EveryRecord());
    SavedProgram program(folder, deviceClock);
    program.Enter("3");
    program.Pass();
    program.Enter("3");
    EXPECT_EQ(Lines(program.Save()), Lines(With("43", "42")));
}

TEST_F(SavedLevelTest, EndsQuestsWhoseTimeIsOver) {
    GiveSave(With(R"("DurationTimeSec":1799.0)", R"("DurationTimeSec":7200.0)"));
    SavedProgram program(folder, deviceClock);
    program.Enter("3");
    program.Pass();
    EXPECT_THAT(program.Save(), HasSubstr(R"("ExpiredQuests":[7,8],"QuestTimers":[])"));
}

TEST_F(SavedLevelTest, CutsLargeCountsButNoIds) {
    GiveSave(EveryRecord());
    SavedProgram program(folder, deviceClock);
    world::GameWorld& game = program.Enter("3");
    program.Pass();
    const Entity building = game.Select<world::BuildingConfig>().First();
    building.Replace<world::BuildingNumber>(300);
    building.Replace<world::BuildingConfig>(40000);
    EXPECT_THAT(program.Save(), HasSubstr(R"("Number":300,"UpgradeCount":32767)"));
}

TEST_F(SavedLevelTest, LeavesOutOnlyWhatItDoesNotUnderstand) {
    constexpr struct {
        std::string_view good, bad;
    } cases[] = {
        {R"({"Version":1,"Type":5})", R"({"Version":1,"Type":9})"},
        {R"({"Version":1,"Type":5})", "null"},
        {R"({"Version":1,"Type":5})", "{}"},
        {R"("UpgradeCount":25)", R"("UpgradeCount":99999)"},
        {"BuildingEvents.BuildingDurationMultiplierEventData", "BuildingEvents.Party"},
    };
    for (const auto& [good, bad] : cases) {
        GiveSave(With(bad, good));
        SavedProgram program(folder, deviceClock);
        program.Enter("3");
        program.Pass();
        const std::string saved = program.Save();
        EXPECT_THAT(saved, Not(HasSubstr(good))) << bad;
        EXPECT_THAT(saved, HasSubstr("milk_manager")) << bad;
        EXPECT_THAT(saved, HasSubstr("park_manager")) << bad;
    }
    EXPECT_THAT(folder.List("Data"), Contains("Profile.devsave.incomplete"));
}

TEST_F(SavedLevelTest, KeepsNegativeAmountsThatTheGamesDataMayNotHold) {
    const std::string news = R"("_countCards":-2)";
    GiveSave(With(news, R"("_countCards":2)"));
    SavedProgram program(folder, deviceClock);
    program.Enter("3");
    program.Pass();
    EXPECT_THAT(program.Save(), HasSubstr(news));
}

TEST_F(SavedLevelTest, TakesTheBoostersIntoTheNextCity) {
    GiveSave(EveryRecord());
    SavedProgram program(folder, deviceClock);
    program.Enter("3");
    program.Pass();
    program.Save();
    SerializationService& saving = program.saving();
    {
        const SerializationService::Step step(saving);
        saving.RemoveLocation("3");
        saving.AddLocation("4", true);
        saving.SetLocationToLoad("4");
        saving.EnableTag(SerializationTag::DisableByGameLoading, Operation::Write, false);
        saving.SerializeTransferData();
    }
    EXPECT_THAT(saving.ActiveLocationIds(), testing::ElementsAre("4"));
    world::GameWorld& game = program.Enter("4");
    EXPECT_FALSE(game.Has<world::SoftCurrency>());
    EXPECT_EQ(game.Select<world::Booster>().First().Get<world::Timer>().current, 250);
}

TEST_F(SavedLevelTest, SavesNewPlayersWhenTheTutorialAllowsIt) {
    SavedProgram program(folder, deviceClock);
    program.saving().AddLocation("1", true);
    world::GameWorld& game = program.Enter("1");
    game.Add<world::ThematicEventScore>();
    game.Add<world::ThematicEventPieCurrency>();
    program.Pass();
    const std::string storage = R"("GameDataStorage":[{"t":"PlayerProfile.GameDataStorageState","v":{)"
                                R"("Version":1,"MiniGameRequirePresentation":false,)"
                                R"("TotalSecondsSpentInMainGame":0.0}}]}})";
    EXPECT_EQ(program.Save(), R"({"t":"Data.ProfileJsonData","v":{"Version":1,"Index":2,"Locations":[{)"
                              R"("t":"Data.ProfileLocationJsonData","v":{"Version":1,"Id":"1"}}],)" +
                                  storage);

    program.app.Get<PlayerGlobalsService>().Data()->autoEcsSerialization = true;
    program.Pass();
    const std::string saved = program.Save();
    for (const std::string_view segment : {"SystemData", "GlobalData", "LocationData", "BoostersData"}) {
        EXPECT_THAT(saved, HasSubstr(segment));
    }
}

TEST_F(SavedLevelTest, SavesPlayersPastTheTutorialEvenIfItsRecordIsLost) {
    SavedProgram program(folder, deviceClock);
    program.saving().AddLocation("1", true);
    world::GameWorld& game = program.Enter("1");
    game.Add<world::ThematicEventScore>();
    game.Add<world::ThematicEventPieCurrency>();
    game.Set<world::TutorialPassed>(true);
    program.Pass();
    EXPECT_THAT(program.Save(), HasSubstr("LocationData"));
}

TEST_F(SavedLevelTest, SavesShownRewardsAndPurchasesImmediately) {
    GiveSave(EveryRecord());
    SavedProgram program(folder, deviceClock);
    program.saving().Deserialize();
    auto& globals = program.app.Get<PlayerGlobalsService>();
    globals.SetVersionRewardsShown(std::vector{7, 9, 9});
    globals.SetVersionRewardsShown(std::vector{9});
    globals.RegisterInApp({.inAppBundleId = "pies", .inAppPrice = 2});
    program.Wait();
    const std::string saved = ReadText(folder, "Data/Profile.devsave");
    EXPECT_THAT(saved, HasSubstr(R"("Index":44,)"));
    EXPECT_THAT(saved, HasSubstr(R"("VersionRewardShown":[5,7,9])"));
    EXPECT_THAT(saved, HasSubstr(R"({"Version":1,"Id":"pies","Price":2.0}])"));
}

}  // namespace
