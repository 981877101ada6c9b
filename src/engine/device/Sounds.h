#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Folder;
class IRandom;

// Plays the game's sounds by their names, and its music by the names of playlists. How loud each effect is,
// and how soon it may come again, stands in `sounds/effects.csv`. Without a sound device, and for a sound
// that is missing, the game goes on in silence.
class Sounds {
public:
    enum class Group { Effects, Music };

    Sounds(const Folder& assets, IRandom& random);
    ~Sounds();
    Sounds(const Sounds&) = delete;

    void Play(std::string_view effect);

    // Plays on until it is stopped, such as wheels under a cart. -1 when it can't be heard.
    int StartLoop(std::string_view effect);
    void StopLoop(int loop);

    void StartMusic(std::string_view playlist);  // its songs one after another; goes on if it plays already
    void StopMusic();
    void PauseMusic(bool paused);

    void SetVolume(Group group, float volume);  // 0 to 1
    void Mute(bool muted);                      // by somebody outside: an advertisement, another window

    void Step(float seconds);  // once a frame, in real time

private:
    struct Effect;
    struct Player;

    Effect* Load(std::string_view name);
    void PlayNextSong();
    void ApplyVolumes();

    const Folder& _assets;
    IRandom& _random;
    std::map<std::string, std::unique_ptr<Effect>, std::less<>> _effects;
    std::map<std::string, std::vector<std::string>, std::less<>> _playlists;
    std::unique_ptr<Player> _player;  // null without a device
    std::string _playlist;
    std::size_t _song = 0;
    float _now = 0;
    float _volumes[2] = {1, 1};
    bool _muted = false;
    bool _paused = false;
};
