#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Sounds;

namespace shell {

// Starts and stops the background music. app/LoadSceneState chooses the songs of a town, and SongMixer plays
// one after another.
class MusicController {
public:
    explicit MusicController(Sounds& sounds) : _sounds(sounds) {}

    void StartMusic(std::string playlist = "farm");  // one of those in `sounds.json`
    void SetPlaylist(std::string playlist) { _playlist = std::move(playlist); }  // ToggleMusic starts it

    std::vector<std::string> GetSound(std::string_view soundName) const;  // the songs of a playlist

    // Pauses the music, or goes on with it. If none was started yet, it begins.
    void ToggleMusic(bool isEnabled);

private:
    Sounds& _sounds;
    std::string _playlist = "farm";
};

}  // namespace shell
