#include "settings/SettingsController.h"

#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "shell/MusicController.h"
#include "shell/SoundController.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

namespace settings {

SettingsController::SettingsController(Lifetime& life, world::GameWorld& game, shell::SoundController& sound,
                                       shell::MusicController& music, economy::LevelsService& levels)
    : _life(life), _game(game), _sound(sound), _music(music), _levels(levels) {}

void SettingsController::OnInitialise() {
    _levels.afterLevelLoaded.Subscribe(_life, [this] { ApplySettings(); });
}

// New players hear everything.
void SettingsController::ApplySettings() {
    if (!_game.Has<world::SettingsChanged>()) {
        _game.Set<world::MusicEnabled>(true);
        _game.Set<world::SoundEnabled>(true);
        _game.Set<world::SettingsChanged>(true);
    }
    _music.ToggleMusic(_game.Has<world::MusicEnabled>());
    _sound.ToggleSound(_game.Has<world::SoundEnabled>());
}

}  // namespace settings

template<>
Type Describe<settings::SettingsController>() {
    return Class<settings::SettingsController>("Settings.SettingsController")
        .Needs<Lifetime, world::GameWorld, shell::SoundController, shell::MusicController,
               economy::LevelsService>();
}
