#pragma once

#include "engine/core/Turns.h"
#include "shell/ViewContainer.h"

#include <string>

class Localisation;

namespace economy {
class LevelsService;
}

namespace shell {
class DefinitionsHolder;
class MusicController;
class SoundController;
}  // namespace shell

namespace world {
class GameWorld;
}

namespace settings {

class SettingsView;

// Changes what the player hears, sees and reads. All but the language is saved with the player, and applied
// whenever a level has been loaded.
class SettingsController final : public IInitialise {
public:
    SettingsController(Lifetime& scopeLife, world::GameWorld& game, shell::SoundController& sound,
                       shell::MusicController& music, economy::LevelsService& levels,
                       const shell::DefinitionsHolder& definitions, shell::ViewContainer<SettingsView> view,
                       Localisation& texts);

    void OnInitialise() override;
    void ApplySettings();

    // Each flips one switch. The change isn't saved now, but with the next save.
    void OnMusicStateChanged();
    void OnSoundStateChanged();
    void OnZoomAnimationStateChanged();  // the camera's flights to new animals

    void ChangeLocalization(const std::string& language);

    Lifetime& life;

private:
    void ApplyMusic(bool isEnabled);
    void ApplySound(bool isEnabled);
    void ToggleZoomAnimation(bool isEnabled);

    world::GameWorld& _game;
    shell::SoundController& _sound;
    shell::MusicController& _music;
    economy::LevelsService& _levels;
    const shell::DefinitionsHolder& _definitions;
    shell::ViewContainer<SettingsView> _view;
    Localisation& _texts;
};

}  // namespace settings
