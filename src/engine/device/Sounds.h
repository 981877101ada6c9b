#pragma once

#include "engine/core/Phase.h"
#include "engine/device/Background.h"
#include "engine/device/Folder.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Clock;
class IRandom;

// A sound that repeats until this object is gone, such as the wheels of a cart. The code that moves the cart
// sets its volume.
class SoundLoop {
public:
    void SetVolume(float volume);  // 0 to 1

private:
    friend class Sounds;

    struct Playing;
    std::shared_ptr<Playing> _playing;  // null when there is no sound
};

// Plays the files in `assets/sounds/` by their names: `sounds.Play("coin_gain")`. `sounds.json` there says
// how each one is played, and holds the playlists of the music. If a sound or the device is missing, the game
// goes on in silence.
class Sounds {
public:
    Sounds(const Folder& assets, Clock& clock, IRandom& random);
    ~Sounds();
    Sounds(const Sounds&) = delete;

    void Play(std::string_view name);
    bool Audible() const;                     // false without a device, and until it is open
    bool Knows(std::string_view name) const;  // whether `sounds.json` has a line for it
    void Stop(std::string_view name);         // wherever it plays, but not its loops
    SoundLoop Loop(std::string_view name);

    void StartMusic(std::string_view playlist);                         // goes on if it is already playing
    std::vector<std::string> SongsOf(std::string_view playlist) const;  // none when there is no such playlist
    void StopMusic();

    enum class Group { Effects, Music };
    void SetVolume(Group group, float volume);  // 0 to 1; music that can't be heard stands still

    // Everything is silent for as long as one of these wants it. In the background the device is closed, too:
    // even silence keeps it busy.
    enum class Muter { Background, Advertisement };
    void Mute(Muter muter, bool muted);

private:
    struct Effect;
    struct Table;
    struct Speaker;

    void Open();
    void Close();
    Effect& Find(std::string_view name);
    bool Load(Effect& effect);
    void Begin(SoundLoop::Playing& loop, Effect& effect);
    float Spread(float by);
    void ApplyVolumes();

    Folder _assets;
    Clock& _clock;
    IRandom& _random;
    std::unique_ptr<Table> _table;
    std::shared_ptr<Speaker> _speaker;  // shared with the thread that works on the device
    std::vector<std::pair<std::weak_ptr<SoundLoop::Playing>, Effect*>> _loops;
    std::string _playlist;
    float _volumes[2] = {1, 1};
    bool _muted[2] = {};
    Lifetime _life;
    Phase _opened;          // from the wish to open the device until it is closed
    Background _device{2};  // waits 2 seconds at most, as a sound server that hangs never lets go
};
