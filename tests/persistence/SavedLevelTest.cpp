#include "../engine/device/TempFolder.h"
#include "../foundation/FakeDeviceClock.h"
#include "definitions/GlobalConstants.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Scope.h"
#include "engine/device/Background.h"
#include "engine/device/Device.h"
#include "engine/device/Document.h"
#include "engine/device/Preferences.h"
#include "engine/device/Web.h"
#include "engine/entity/System.h"
#include "foundation/TimeCheatPrevention.h"
#include "persistence/FileStorageOptions.h"
#include "persistence/GameDataStorage.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/PlayerProfileService.h"
#include "persistence/Saving.h"
#include "persistence/SerializationService.h"
#include "shell/DefinitionTable.h"
#include "shell/DefinitionsHolder.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Player.h"

#include <gmock/gmock.h>

namespace world {
class GameSerializationEcsSystem;
}

namespace {

using namespace persistence;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

struct NoDevice : IDevice {
    const DeviceFacts& Facts() const override { return facts; }
    float Battery() const override { return 1; }
    bool Online() const override { return false; }
    bool Open(std::string_view) override { return false; }
    DeviceFacts facts;
};

// A run of the program with a level in it.
class Program {
public:
    Program(const Folder& player, FakeDeviceClock& deviceClock) : _preferences(player, _background, _clock) {
        _definitions.Replace("GlobalConstants", "{}");
        app.Give(_background).Give(_clock).Give(_preferences).Give(_web).Give<IDevice>(_device);
        app.Give<IDeviceClock>(deviceClock).Give(_definitions).Give(worlds);
        app.Give(std::make_shared<FileStorageOptions>(DevelopmentStorageOptions(player)));
        app.Add<foundation::TimeCheatPrevention>();
        SerializationModuleInstaller().Bind(app);
        app.Start();
        saving().Resolve(app);
        saving().EnableTag(SerializationTag::DisableByGameplay, Operation::Write, false);
        app.Get<PlayerProfileService>().LoadOrCreateLocalProfileAsync();
        Wait();
    }
    ~Program() { _level.reset(); }

    world::GameWorld& Enter(const std::string& city) {
        saving().SetLocationToLoad(city);
        _level.reset();
        worlds.InitializeGameWorlds();
        _level = std::make_unique<Scope>("level", &app);
        _level->Give(*worlds.Game()).Add(LevelSerializers()).Add<world::GameSerializationEcsSystem>();
        _level->Start();
        saving().Resolve(*_level);
        worlds.Game()->Set<world::LevelOfferAvailable>(true);
        saving().Deserialize();
        return *worlds.Game();
    }
    void Pass() { _level->Get<System>().Execute(); }

    std::string Save() {
        saving().Serialize(false);
        Wait();
        return app.Get<PlayerProfileService>().SerializeProfileToJson();
    }
    void Wait() {
        _background.Finish();
        EndFrame();
    }
    SerializationService& saving() { return app.Get<SerializationService>(); }

private:
    static constexpr shell::DefinitionTable tables[] = {
        shell::One<definitions::GlobalConstants>("GlobalConstants")};

    Background _background;
    Clock _clock;
    Preferences _preferences;
    Web _web;
    NoDevice _device;
    const TypeList _types;
    shell::DefinitionsHolder _definitions{tables, _types};

public:
    world::EcsWorlds worlds;
    Scope app{"application"};

private:
    std::unique_ptr<Scope> _level;
};

std::string EveryRecord() {
    std::string text = ReadText(Folder("tests/persistence"), "EveryRecord.json");
    std::erase_if(text, [](char letter) { return letter == ' ' || letter == '\n'; });
    return text;
}

// The one place where the text differs from the other.
std::string With(std::string_view next, std::string_view old, std::string text = EveryRecord()) {
    const std::size_t at = text.find(old);
    EXPECT_NE(at, text.npos) << old;
    return at == text.npos ? text : text.replace(at, old.size(), next);
}

// So that a difference is shown by itself.
std::string Lines(std::string text) {
    std::ranges::replace(text, ',', '\n');
    return text;
}

class SavedLevelTest : public testing::Test, protected TempFolder {
protected:
    void GiveSave(const std::string& text) const { folder.Write("Data/Profile.devsave", text); }

    FakeDeviceClock deviceClock;
    LogCapture console;
};

TEST_F(SavedLevelTest, RestoresEveryKindOfRecord) {
    GiveSave(EveryRecord());
    Program program(folder, deviceClock);
    program.Enter("3");
    program.Pass();
    EXPECT_EQ(Lines(program.Save()), Lines(With("43", "42")));
    EXPECT_TRUE(program.app.Get<GameDataStorage>().isNoAds);
}

TEST_F(SavedLevelTest, KeepsTheTimeWhenThePlayerLeftUntilHeIsWelcomedBack) {
    GiveSave(EveryRecord());
    Program program(folder, deviceClock);
    world::GameWorld& game = program.Enter("3");
    program.Pass();
    EXPECT_THAT(program.Save(), Not(HasSubstr("T09:00:00Z")));
    game.Remove<world::WelcomeBackPending>();
    EXPECT_THAT(program.Save(), Not(HasSubstr("T08:00:00Z")));
}

TEST_F(SavedLevelTest, LeavesOutOnlyWhatItDoesNotUnderstand) {
    constexpr struct {
        std::string_view good, bad;
    } cases[] = {
        {R"({"Version":1,"Type":5})", R"({"Version":1,"Type":9})"},
        {R"({"Version":1,"Type":5})", "null"},
        {R"("UpgradeCount":25)", R"("UpgradeCount":99999)"},
        {"BuildingEvents.BuildingDurationMultiplierEventData", "BuildingEvents.Party"},
    };
    for (const auto& [good, bad] : cases) {
        GiveSave(With(bad, good));
        Program program(folder, deviceClock);
        program.Enter("3");
        program.Pass();
        const std::string saved = program.Save();
        EXPECT_THAT(saved, Not(HasSubstr(good))) << bad;
        EXPECT_NEAR(saved.size(), EveryRecord().size(), 300) << bad;
    }
    EXPECT_THAT(folder.List("Data"), Contains("Profile.devsave.incomplete"));
}

TEST_F(SavedLevelTest, TakesTheBoostersIntoTheNextCity) {
    GiveSave(EveryRecord());
    Program program(folder, deviceClock);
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
    Program program(folder, deviceClock);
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

}  // namespace
