#pragma once

class Lifetime;

namespace economy {
class LevelsService;
}

namespace shell {
class MusicController;
class SoundController;
}  // namespace shell

namespace world {
class GameWorld;
}

namespace settings {

// What the player has chosen to hear. It is saved with him, and applied whenever a level has been loaded.
class SettingsController {
public:
    SettingsController(Lifetime& life, world::GameWorld& game, shell::SoundController& sound,
                       shell::MusicController& music, economy::LevelsService& levels);

    void ApplySettings();

private:
    world::GameWorld& _game;
    shell::SoundController& _sound;
    shell::MusicController& _music;
};

}  // namespace settings
