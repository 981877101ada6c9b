#include "settings/SettingsController.h"

#include "economy/LevelsService.h"
#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Folder.h"
#include "engine/device/Localisation.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/SaveGameUtils.h"
#include "settings/SettingsView.h"
#include "shell/GameGlobalConfig.h"
#include "shell/MusicController.h"
#include "shell/SoundController.h"
#include "ui/SystemDialogMediator.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

#include <filesystem>

namespace settings {

SettingsController::SettingsController(
    Lifetime& scopeLife, world::GameWorld& game, shell::SoundController& sound, shell::MusicController& music,
    economy::LevelsService& levels, shell::ViewContainer<SettingsView> view, Localisation& texts,
    IDevice& device, const Application& application, const shell::GameGlobalConfig& config,
    const persistence::PlayerGlobalsService& globals, ui::SystemDialogMediator& dialogs)
    : life(scopeLife),
      _game(game),
      _sound(sound),
      _music(music),
      _levels(levels),
      _view(view),
      _texts(texts),
      _device(device),
      _application(application),
      _config(config),
      _globals(globals),
      _dialogs(dialogs) {}

void SettingsController::OnInitialise() {
    _levels.afterLevelLoaded.Subscribe(life, [this] { ApplySettings(); });
}

// New players hear everything.
void SettingsController::ApplySettings() {
    if (!_game.Has<world::SettingsChanged>()) {
        _game.Set<world::MusicEnabled>(true);
        _game.Set<world::SoundEnabled>(true);
        _game.Set<world::SettingsChanged>(true);
    }
    ApplyMusic(_game.Has<world::MusicEnabled>());
    ApplySound(_game.Has<world::SoundEnabled>());
    ToggleZoomAnimation(_game.Has<world::NewAnimalAnimationAvailableShow>());
}

void SettingsController::ApplyMusic(bool isEnabled) {
    _game.Set<world::MusicEnabled>(isEnabled);
    _music.ToggleMusic(isEnabled);
    _view->SetMusicToggle(isEnabled);
}

void SettingsController::ApplySound(bool isEnabled) {
    _game.Set<world::SoundEnabled>(isEnabled);
    _sound.ToggleSound(isEnabled);
    _view->SetSoundToggle(isEnabled);
}

void SettingsController::ToggleZoomAnimation(bool isEnabled) {
    _game.Set<world::NewAnimalAnimationAvailableShow>(isEnabled);
    _view->SetZoomAnimationToggle(isEnabled);
}

void SettingsController::OnMusicStateChanged() { ApplyMusic(!_game.Has<world::MusicEnabled>()); }
void SettingsController::OnSoundStateChanged() { ApplySound(!_game.Has<world::SoundEnabled>()); }
void SettingsController::OnZoomAnimationStateChanged() {
    ToggleZoomAnimation(!_game.Has<world::NewAnimalAnimationAvailableShow>());
}

void SettingsController::ChangeLocalization(const std::string& language) {
    if (!_texts.Choose(language)) {
        LogWarning("Dont has language: " + language);
    }
}

std::string SettingsController::GetClientInfo(const std::string& ids) const {
    return "Version: " + _application.version +
           "\nPlatform: Linux\nCurrentLevel: " + std::to_string(_levels.LevelId()) + "\n" + ids;
}

void SettingsController::OpenContact(const std::string& ids) {
    if (_letter.Pending()) {
        LogInfo("The last letter is still being handed over.");
        return;
    }
    _letter = HandOver(ids);
}

// The copy stays in the player's folder until the next letter: a mail program may read it late.
std::string SettingsController::Attachment() const {
    const std::filesystem::path save = _globals.GetRawSaveFilePath();
    const Folder folder(save.parent_path().string());
    const std::optional<std::string> contents = folder.Read(save.filename().string());
    const std::string name(persistence::SaveGameUtils::GetFileName());
    if (!contents || !folder.Write(name, persistence::SaveGameUtils::GetEncodedData(*contents))) {
        LogError("Error composing mail message");
        LogError(contents ? "The attachment can't be written." : "There is no save that could be read.");
        return "";
    }
    return (save.parent_path() / name).string();
}

Promise<> SettingsController::HandOver(std::string ids) {
    const bool isTaken = co_await _device.Compose({.address = _config.uris.supportEMail,
                                                   .subject = _application.name,
                                                   .text = GetClientInfo(ids),
                                                   .attachment = Attachment()});
    if (isTaken) {
        co_return;
    }
    LogError("Cannot compose message - no mail program detected!");
    const std::string terms = "Window/Settings/NoMailDialog/";
    co_await _dialogs.ShowModalDialog(_texts.Translate(terms + "Title"), _texts.Translate(terms + "Text"),
                                      _texts.Translate(terms + "Button"), true);
}

}  // namespace settings

template<>
Type Describe<settings::SettingsController>() {
    return Class<settings::SettingsController>("Settings.SettingsController")
        .Needs<Lifetime, world::GameWorld, shell::SoundController, shell::MusicController,
               economy::LevelsService, shell::ViewContainer<settings::SettingsView>, Localisation, IDevice,
               Application, shell::GameGlobalConfig, persistence::PlayerGlobalsService,
               ui::SystemDialogMediator>();
}
