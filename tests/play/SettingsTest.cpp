#include "Player.h"
#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "settings/AgreementsOverlayGameState.h"
#include "settings/IAgreementsController.h"
#include "settings/IDFAOverlayGameState.h"
#include "settings/IPlatformIds.h"
#include "settings/SettingsController.h"
#include "settings/SettingsGameState.h"
#include "settings/SupportFacts.h"
#include "settings/SupportLetter.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "world/ViewState.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace {

using testing::ElementsAre;

class Settings : public testing::Test {
protected:
    Settings() {
        EXPECT_TRUE(town.ToFarm());
        town.Play(1);
    }

    play::Machine machine;
    play::Session town{machine};
    play::Player player{town};
};

TEST_F(Settings, TakeEffectAtOnceAndStayInTheNextTown) {
    player.Tap("mainScreen/enterSettings");
    EXPECT_TRUE(town.engine.loop.Require("musicToggle/on").ActiveSelf());
    player.Tap("musicToggle/button");
    EXPECT_FALSE(town.engine.loop.Require("musicToggle/on").ActiveSelf());
    EXPECT_FALSE(town.Game().Has<world::MusicEnabled>());
    player.Tap("Settings/close");
    EXPECT_TRUE(town.Get<states::GameStateMachine>().IsActive<states::CoreGameState>());
    town.LeaveFor(2);
    ASSERT_TRUE(town.ToFarm());
    EXPECT_FALSE(town.Game().Has<world::MusicEnabled>());
}

TEST(SettingsTest, MusicStaysOffAfterTheNextSave) {
    play::Machine machine;
    for (const bool isSaved : {false, true}) {
        {
            play::Session run(machine);
            ASSERT_TRUE(run.ToFarm());
            EXPECT_TRUE(run.Game().Has<world::MusicEnabled>());
            run.Get<settings::SettingsController>().OnMusicStateChanged();
            if (isSaved) {
                run.Close();
            }
        }
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_EQ(run.Game().Has<world::MusicEnabled>(), !isSaved);
    }
}

TEST_F(Settings, TheWholeGameFollowsTheLanguage) {
    player.Tap("mainScreen/enterSettings");
    player.Tap("languageBtn");
    const std::string before = player.Read("Settings/titleText");
    Object& list = town.engine.loop.Require("Languages/content/content");
    ASSERT_EQ(list.Children().size(), 2u);
    list.Children()[1]->Find<Button>()->Click();
    town.Play(.5);
    EXPECT_TRUE(player.Sees("Languages"));
    EXPECT_NE(player.Read("Settings/titleText"), before);

    const std::string chosen = town.Get<Localisation>().Language();
    town.Get<settings::SettingsController>().ChangeLocalization("Klingon");
    EXPECT_EQ(town.Get<Localisation>().Language(), chosen);
}

TEST(SettingsTest, TheLanguageIsTheSameAfterARestart) {
    play::Machine machine;
    std::string chosen;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        chosen = run.Get<Localisation>().Language() == "English" ? "Chinese" : "English";
        run.Get<settings::SettingsController>().ChangeLocalization(chosen);
        run.Close();
    }
    play::Session later(machine);
    ASSERT_TRUE(later.ToFarm());
    EXPECT_EQ(later.Get<Localisation>().Language(), chosen);
}

TEST_F(Settings, AMissingIdIsNotCopied) {
    player.Tap("mainScreen/enterSettings");
    EXPECT_EQ(player.Read("Settings/lbIds"), "");
    town.engine.loop.Require("Settings/btIds").Require<Button>().Click();
    EXPECT_EQ(machine.device.copied, "");
}

TEST_F(Settings, ShowTheIdsThatThePlatformGives) {
    struct Ids final : settings::IPlatformIds {
        std::string PlayerId() const override { return "58A3"; }
        std::string AttributionId() const override { return "17-5"; }
        std::string ConfigCalver() const override { return calver; }
        std::string calver;
    } ids;
    player.Tap("mainScreen/enterSettings");
    Scope scope("settings", town.game.Services().Get<app::LevelScopes>().Game());
    scope.Give<settings::IPlatformIds>(ids)
        .Add<settings::SettingsGameState>()
        .Add<settings::SupportFacts>()
        .Start();
    const char* const rows[][3] = {{"2026.12__B-12__x", "Config: 2026.12", "Group: B-12__x"},
                                   {"2026.12", "Config: 2026.12", ""},
                                   {"built-in", "Config: built-in", ""},
                                   {"", "", ""}};
    for (const auto& [calver, config, group] : rows) {
        ids.calver = calver;
        scope.Get<settings::SettingsGameState>().OnEnter();
        EXPECT_EQ(player.Read("Settings/configIDText"), config);
        EXPECT_EQ(player.Read("Settings/abBlockUuidText"), group);
    }
    EXPECT_EQ(player.Read("Settings/lbIds"), "AF ID: 17-5\n");
    EXPECT_EQ(player.Read("Settings/velmIDText"), "Player: 58A3");
    town.Get<settings::SettingsController>().ChangeLocalization("Chinese");
    EXPECT_EQ(player.Read("Settings/velmIDText"), "玩家：58A3");
}

TEST_F(Settings, QuestionsForConsentLeadBackToTheFarm) {
    auto& pauses = town.Get<states::PauseOverlayGameStateMachine>();
    pauses.Enter<settings::AgreementsOverlayGameState>();
    town.Play(1);
    EXPECT_TRUE(town.IsOnFarm());
    pauses.Enter<settings::IDFAOverlayGameState>();
    town.Play(1);
    EXPECT_TRUE(town.IsOnFarm());
}

TEST_F(Settings, ConsentIsGivenWithoutAWindow) {
    auto& agreements = town.Get<settings::IAgreementsController>();
    int answers = 0;
    agreements.Show([&] { ++answers; });
    EXPECT_EQ(answers, 1);
    Lifetime life;
    int lines = 0;
    Logged().Subscribe(life, [&](const LogLine&) { ++lines; });
    agreements.Hide();
    agreements.Hide();
    EXPECT_EQ(lines, 0);
}

TEST_F(Settings, LettersToTheSupportCarryFactsAndTheSave) {
    machine.application.version = "1.2";
    machine.config.uris.supportEMail = "help@farm.example";
    town.Get<settings::SupportLetter>().Write("User ID: 1024\n");
    const Mail& letter = machine.device.letter;
    EXPECT_EQ(letter.address, "help@farm.example");
    EXPECT_EQ(letter.text, "Version: 1.2\nPlatform: Linux\nCurrentLevel: 1\nUser ID: 1024\n");
    const std::string save = *machine.temp.folder.Read("Data/Profile.save");
    const std::string attached = *machine.temp.folder.Read("Data/Profile.maildata");
    EXPECT_THAT(letter.attachment, testing::EndsWith("/Profile.maildata"));
    EXPECT_EQ(attached, "\xAF\xBF\xCF\xDF" + std::string(save.rbegin(), save.rend()));

    std::filesystem::remove(machine.temp.folder.Path() + "/Data/Profile.save");
    std::filesystem::remove(machine.temp.folder.Path() + "/Data/Profile.save.previous");
    LogCapture console;
    town.Get<settings::SupportLetter>().Write("");
    EXPECT_EQ(letter.attachment, "");
    EXPECT_THAT(console.Take(), ElementsAre("Error: Error composing mail message",
                                            "Error: There is no save that could be read."));

    machine.device.hasMailProgram = false;
    player.Tap("enterSettings");
    town.Get<settings::SupportLetter>().Write("");
    town.Play(1);
    EXPECT_TRUE(player.Sees("SystemDialog"));
    town.engine.loop.back.Raise();
    town.Play(1);
    EXPECT_FALSE(player.Sees("SystemDialog"));
    EXPECT_TRUE(player.Sees("Settings"));
}

TEST_F(Settings, CameraFlightsAreSwitchedOffOnceAfterTheEarlyTowns) {
    town.LeaveFor(5);
    ASSERT_TRUE(town.ToFarm());
    EXPECT_TRUE(town.Game().Has<world::NewAnimalAnimationAvailableShow>());
    town.LeaveFor(101);
    ASSERT_TRUE(town.ToFarm());
    EXPECT_FALSE(town.Game().Has<world::NewAnimalAnimationAvailableShow>());
    town.Get<settings::SettingsController>().OnZoomAnimationStateChanged();
    town.LeaveFor(6);
    ASSERT_TRUE(town.ToFarm());
    EXPECT_TRUE(town.Game().Has<world::NewAnimalAnimationAvailableShow>());
}

}  // namespace
