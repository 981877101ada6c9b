#pragma once

#include <string>

class Sounds;

namespace shell {

// The music behind the game.
class MusicController {
public:
    explicit MusicController(Sounds& sounds) : _sounds(sounds) {}

    void StartMusic(std::string playlist = "farm");  // one of those in `sounds.json`

    // Pauses it, or goes on. If none was started yet, it begins.
    void ToggleMusic(bool isEnabled);

private:
    Sounds& _sounds;
    std::string _playlist = "farm";
};

}  // namespace shell
