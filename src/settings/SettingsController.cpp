#include "settings/SettingsController.h"

#include "definitions/GlobalConstants.h"
#include "economy/LevelsService.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "settings/SettingsView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/MusicController.h"
#include "shell/SoundController.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

namespace settings {

SettingsController::SettingsController(Lifetime& scopeLife, world::GameWorld& game,
                                       shell::SoundController& sound, shell::MusicController& music,
                                       economy::LevelsService& levels,
                                       const shell::DefinitionsHolder& definitions,
                                       shell::ViewContainer<SettingsView> view, Localisation& texts)
    : life(scopeLife),
      _game(game),
      _sound(sound),
      _music(music),
      _levels(levels),
      _definitions(definitions),
      _view(view),
      _texts(texts) {}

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
    if (_definitions.Get<definitions::GlobalConstants>().disableZoomOnUpgrades) {
        _view->DisableZoomSettings();
    }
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

}  // namespace settings

template<>
Type Describe<settings::SettingsController>() {
    return Class<settings::SettingsController>("Settings.SettingsController")
        .Needs<Lifetime, world::GameWorld, shell::SoundController, shell::MusicController,
               economy::LevelsService, shell::DefinitionsHolder, shell::ViewContainer<settings::SettingsView>,
               Localisation>();
}
