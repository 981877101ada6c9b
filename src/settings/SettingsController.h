#pragma once

#include "engine/core/Turns.h"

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
class SettingsController final : public IInitialise {
public:
    SettingsController(Lifetime& life, world::GameWorld& game, shell::SoundController& sound,
                       shell::MusicController& music, economy::LevelsService& levels);

    void OnInitialise() override;
    void ApplySettings();

private:
    Lifetime& _life;
    world::GameWorld& _game;
    shell::SoundController& _sound;
    shell::MusicController& _music;
    economy::LevelsService& _levels;
};

}  // namespace settings
