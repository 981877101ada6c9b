#include "Session.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "persistence/SerializationService.h"
#include "sdk/IPlatformSDK.h"
#include "world/Levels.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>

using namespace play;

namespace {

int LevelOf(Session& run) { return run.Game().Get<world::LevelId>().value; }

double SecondsToFarm(Session& run) {
    const double before = run.Seconds();
    EXPECT_TRUE(run.ToFarm());
    return run.Seconds() - before;
}

TEST(Start, ANewPlayerComesToTheFirstCityAndOnToTheNext) {
    Machine machine;
    Session run(machine);
    EXPECT_LT(SecondsToFarm(run), 2.5);
    EXPECT_EQ(LevelOf(run), 1);
    run.LeaveFor(2);
    EXPECT_LT(SecondsToFarm(run), 2.5);
    EXPECT_EQ(LevelOf(run), 2);
    EXPECT_EQ(run.engine.loop.Text("stageNumber/txtNumber"), "2");
}

TEST(Start, TheLoadingScreenNamesTheVersionAndStaysUntilTheSignsHaveNumbers) {
    Machine machine;
    machine.application.version = "1.2.3";
    Session run(machine);
    const auto isLoading = [&run] {
        const Object* loader = run.engine.loop.Find("LoaderCanvas/loaderView");
        return !loader || loader->pose.alpha == 1;
    };
    std::string version;
    while (isLoading() && run.Seconds() < 10) {
        run.Play(.02, .02f);
        version = std::max(version, run.engine.loop.Text("loaderView/version"));
    }
    EXPECT_EQ(version, "1.2.3");
    EXPECT_TRUE(run.engine.loop.Text("slot0/countUpgradeText").starts_with("1 "));
}

TEST(Start, ACityCanBeLeftInItsFirstFrame) {
    Machine machine;
    Session run(machine);
    while (!run.HasLevel() || !run.Get<economy::LevelsService>().LevelLoadCompleted()) {
        run.Play(.1);
    }
    run.LeaveFor(2);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(LevelOf(run), 2);
}

void PlayToSecondCity(Machine& machine) {
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.LeaveFor(2);
    ASSERT_TRUE(run.ToFarm());
    run.Close();
}

TEST(Start, ContinuesInTheCityWhereThePlayerStopped) {
    Machine machine;
    PlayToSecondCity(machine);
    Session next(machine);
    ASSERT_TRUE(next.ToFarm());
    EXPECT_EQ(LevelOf(next), 2);
}

std::string Save(const Machine& machine) {
    return machine.temp.folder.Read("Data/Profile.save").value_or("");
}

TEST(Start, AFailureIsShownAndCanBeTriedAgain) {
    Machine machine;
    PlayToSecondCity(machine);
    const std::string saved = Save(machine);
    ASSERT_FALSE(saved.empty());
    const std::filesystem::path documents = machine.temp.root / "documents";
    machine.platform.documents = Folder(documents);
    Session run(machine);
    EXPECT_FALSE(run.ToFarm());
    run.engine.loop.Step(0);
    EXPECT_EQ(run.engine.loop.Text("SystemDialog/titleText"), "Something went wrong");
    EXPECT_EQ(Save(machine), saved);

    std::filesystem::copy(Folder::Documents().Path(), documents);
    EXPECT_TRUE(run.engine.loop.Tap("SystemDialog/confirmButton").hit);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(LevelOf(run), 2);
}

// A town's document may be missing just once, or for good in an older version.
TEST(Start, ATownWithoutItsDocumentStaysInTheSave) {
    Machine machine;
    PlayToSecondCity(machine);
    const std::string saved = Save(machine);
    const std::filesystem::path documents = machine.temp.root / "documents";
    std::filesystem::copy(Folder::Documents().Path(), documents);
    std::filesystem::remove(documents / "Level_0002.json");
    machine.platform.documents = Folder(documents);
    {
        LogCapture log;
        Session run(machine);
        run.Play(5);
        EXPECT_EQ(run.engine.loop.Text("SystemDialog/titleText"), "Something went wrong");
        EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("doesn't know: 2")));
        EXPECT_TRUE(Save(machine) == saved);
    }
}

TEST(Start, OfSeveralCitiesTheFarthestCounts) {
    Machine machine;
    {
        Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Get<persistence::SerializationService>().AddLocation("77", false);
        run.Get<persistence::SerializationService>().AddLocation("3", false);
        run.Close();
    }
    const LogCapture log;
    Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(LevelOf(run), 3);
    EXPECT_THAT(run.Get<persistence::SerializationService>().ActiveLocationIds(),
                testing::ElementsAre("1", "77", "3"));
}

class SilentSDK final : public sdk::IPlatformSDK {
public:
    Promise<> Initialize() override { return _never.Get(); }
    const sdk::Config* GetConfig() const override { return nullptr; }
    Promise<bool> IsOutdated() override { return false; }
    void TrackGameLoadFinish() override {}

private:
    Deferred<> _never;
};

class CancellingSDK final : public sdk::IPlatformSDK {
public:
    Promise<> Initialize() override { return {}; }
    const sdk::Config* GetConfig() const override { return nullptr; }
    Promise<bool> IsOutdated() override { return Deferred<bool>().Get(); }
    void TrackGameLoadFinish() override {}
};

TEST(Start, ACancelledStepIsShownAsAFailure) {
    Machine machine;
    CancellingSDK sdk;
    machine.platform.sdk = &sdk;
    const LogCapture log;
    Session run(machine);
    run.Play(5);
    EXPECT_EQ(run.engine.loop.Text("SystemDialog/titleText"), "Something went wrong");
}

TEST(Start, WaitsTenSecondsAtMostForThePlatform) {
    Machine machine;
    SilentSDK sdk;
    machine.platform.sdk = &sdk;
    Session run(machine);
    EXPECT_NEAR(SecondsToFarm(run), 11.5, .5);
    run.LeaveFor(2);
    EXPECT_LT(SecondsToFarm(run), 2.5);
}

}  // namespace
