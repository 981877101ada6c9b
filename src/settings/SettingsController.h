#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Turns.h"
#include "shell/ViewContainer.h"

#include <string>

class IDevice;
class Localisation;
struct Application;

namespace economy {
class LevelsService;
}

namespace persistence {
class PlayerGlobalsService;
}

namespace shell {
class MusicController;
class SoundController;
struct GameGlobalConfig;
}  // namespace shell

namespace ui {
class SystemDialogMediator;
}

namespace world {
class GameWorld;
}

namespace settings {

class SettingsView;

// What the player has chosen to hear, to see and to read. It is saved with him, and applied whenever a level
// has been loaded. It also writes his letters to the support.
class SettingsController final : public IInitialise {
public:
    SettingsController(Lifetime& scopeLife, world::GameWorld& game, shell::SoundController& sound,
                       shell::MusicController& music, economy::LevelsService& levels,
                       shell::ViewContainer<SettingsView> view, Localisation& texts, IDevice& device,
                       const Application& application, const shell::GameGlobalConfig& config,
                       const persistence::PlayerGlobalsService& globals, ui::SystemDialogMediator& dialogs);

    void OnInitialise() override;
    void ApplySettings();

    // Each turns one switch. Nothing is saved now, but with the next save.
    void OnMusicStateChanged();
    void OnSoundStateChanged();
    void OnZoomAnimationStateChanged();

    void ChangeLocalization(const std::string& language);

    // Another letter has to wait until the mail program has taken this one. The ids say who writes.
    void OpenContact(const std::string& ids);
    std::string GetClientInfo(const std::string& ids) const;

    Lifetime& life;

private:
    void ApplyMusic(bool isEnabled);
    void ApplySound(bool isEnabled);
    void ToggleZoomAnimation(bool isEnabled);
    Promise<> HandOver(std::string ids);
    std::string Attachment() const;  // its path; empty, and logged, when there is none

    world::GameWorld& _game;
    shell::SoundController& _sound;
    shell::MusicController& _music;
    economy::LevelsService& _levels;
    shell::ViewContainer<SettingsView> _view;
    Localisation& _texts;
    IDevice& _device;
    const Application& _application;
    const shell::GameGlobalConfig& _config;
    const persistence::PlayerGlobalsService& _globals;
    ui::SystemDialogMediator& _dialogs;
    Promise<> _letter;
};

}  // namespace settings
