#include "engine/device/Sounds.h"

#include "engine/core/Clock.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Document.h"
#include "engine/device/SongMixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <map>
#include <mutex>
#include <utility>
#include <vector>

namespace {

constexpr int fadeMilliseconds = 200;     // of an effect that is stopped
constexpr float leavingFade = .1f;        // in seconds: of everything, before the device is closed
constexpr int leavingMilliseconds = 150;  // that fade, and what the device has taken but not played yet

using Clip = std::shared_ptr<Mix_Chunk>;

int Level(float volume) { return static_cast<int>(MIX_MAX_VOLUME * std::clamp(volume, 0.f, 1.f)); }

// Frees what SDL keeps for each thread that calls it.
struct GuestOfSdl {
    ~GuestOfSdl() { SDL_TLSCleanup(); }
};

// Its memory belongs to the game alone, so that it can be freed while the device is busy.
Clip MakeClip(std::vector<Uint8> bytes) {
    struct Samples {
        std::vector<Uint8> bytes;
        Mix_Chunk chunk{};
    };
    auto samples = std::make_shared<Samples>();
    samples->bytes = std::move(bytes);
    samples->chunk = {0, samples->bytes.data(), static_cast<Uint32>(samples->bytes.size()), MIX_MAX_VOLUME};
    return {samples, &samples->chunk};
}

// The same clip, played faster and so higher, or slower and so lower.
Clip Pitched(const Clip& clip, float factor) {
    if (factor == 1) {
        return clip;
    }
    const int rate = static_cast<int>(factor * SongMixer::rate);
    SDL_AudioStream* stream = SDL_NewAudioStream(AUDIO_S16SYS, 2, rate, AUDIO_S16SYS, 2, SongMixer::rate);
    SDL_AudioStreamPut(stream, clip->abuf, static_cast<int>(clip->alen));
    SDL_AudioStreamFlush(stream);
    std::vector<Uint8> pitched(static_cast<std::size_t>(SDL_AudioStreamAvailable(stream)));
    SDL_AudioStreamGet(stream, pitched.data(), static_cast<int>(pitched.size()));
    SDL_FreeAudioStream(stream);
    return MakeClip(std::move(pitched));
}

}  // namespace

// What `sounds.json` says about one sound; the values here apply where it says nothing.
struct Sounds::Effect {
    void Visit(Fields& f) {
        f("variants", variants)("inTurn", inTurn)("volume", volume)("volumeSpread", volumeSpread);
        f("pitchSpread", pitchSpread)("gap", gap)("atOnce", atOnce);
    }

    const Clip& Choose(IRandom& random) {
        const int count = static_cast<int>(clips.size());
        return clips[static_cast<std::size_t>(inTurn ? turn++ % count : random.Int(0, count - 1))];
    }

    std::vector<std::string> variants;  // the files to choose from; by default the one with its name
    bool inTurn = false;                // instead of at random
    float volume = .5f;
    float volumeSpread = 0;  // .1: up to a tenth softer or louder
    float pitchSpread = 0;
    float gap = .03f;  // seconds before it may begin again
    int atOnce = 4;    // how many may be heard at the same time; any more aren't played

    bool loaded = false;
    std::vector<Clip> clips;
    int turn = 0;
    Promise<> resting;
};

struct Sounds::Table {
    void Visit(Fields& f) { f("musicVolume", musicVolume)("playlists", playlists)("effects", effects); }

    float musicVolume = .5f;
    std::map<std::string, std::vector<std::string>, std::less<>> playlists;
    std::map<std::string, Effect, std::less<>> effects;
    std::map<std::string, Effect, std::less<>> unlisted;  // files that are played without a line here
};

struct SoundLoop::Playing {
    ~Playing() {
        if (channel >= 0) {
            Mix_FadeOutChannel(channel, fadeMilliseconds);
        }
    }

    float level = 0;
    float volume = 1;
    int channel = -1;  // none when it can't be heard
};

// Effects play side by side on the channels of the device, and the music under them.
struct Sounds::Speaker {
    // Silent until the game sets the volumes: the device may open in the middle of a frame.
    Speaker() {
        constexpr float atOnce = 1.f / SongMixer::rate;
        songs.SetVolume(0, atOnce);
        songs.SetEffectsVolume(0, atOnce);
    }

    // These two take as long as the sound server wants, in a thread of their own. Nobody else calls the
    // device meanwhile. Only the last wish counts, so that a player who soon comes back doesn't wait for
    // earlier ones.
    std::string OpenDevice();  // returns what went wrong, or nothing
    void CloseDevice();        // when everything has faded

    int Play(const Clip& clip, float volume, const Effect* effect);  // returns the channel, or -1
    std::vector<int> ChannelsOf(const Effect& effect) const;

    struct Channel {
        Clip clip;
        const Effect* effect = nullptr;  // none for a loop
    };
    std::array<Channel, 24> channels;  // how many effects and loops can play at the same time
    SongMixer songs;
    bool open = false;  // and free for the game's calls
    std::atomic<bool> wanted = false;

private:
    // There is one device, and another speaker may still be closing it.
    static inline std::mutex device;

    std::unique_lock<std::mutex> _hold;
};

std::string Sounds::Speaker::OpenDevice() {
    const GuestOfSdl guest;
    if (_hold) {
        Mix_FadeOutChannel(-1, fadeMilliseconds);  // the game has already let go of these sounds
    }
    if (_hold || !wanted) {
        return "";
    }
    std::unique_lock hold(device);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        return SDL_GetError();
    }
    if (Mix_OpenAudioDevice(SongMixer::rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
        const std::string failure = SDL_GetError();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return failure;
    }
    _hold = std::move(hold);
    Mix_AllocateChannels(static_cast<int>(channels.size()));
    const auto mix = [](void* mixer, Uint8* samples, int bytes) {
        static_cast<SongMixer*>(mixer)->Mix(reinterpret_cast<std::int16_t*>(samples), bytes / 4);
    };
    Mix_SetPostMix(mix, &songs);
    return "";
}

void Sounds::Speaker::CloseDevice() {
    const GuestOfSdl guest;
    if (wanted) {
        return;
    }
    if (const std::unique_lock hold = std::move(_hold)) {
        songs.SetVolume(0, leavingFade);
        songs.SetEffectsVolume(0, leavingFade);
        SDL_Delay(leavingMilliseconds);
        Mix_SetPostMix(nullptr, nullptr);
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
}

int Sounds::Speaker::Play(const Clip& clip, float volume, const Effect* effect) {
    int free = 0;
    while (Mix_Playing(free)) {
        ++free;
    }
    if (free == static_cast<int>(channels.size())) {
        return -1;
    }
    channels[static_cast<std::size_t>(free)] = {clip, effect};
    Mix_Volume(free, Level(volume));
    return Mix_PlayChannel(free, clip.get(), effect ? 0 : -1);
}

std::vector<int> Sounds::Speaker::ChannelsOf(const Effect& effect) const {
    std::vector<int> playing;
    for (int i = 0; open && i < static_cast<int>(channels.size()); ++i) {
        if (channels[static_cast<std::size_t>(i)].effect == &effect && Mix_Playing(i)) {
            playing.push_back(i);
        }
    }
    return playing;
}

void SoundLoop::SetVolume(float volume) {
    if (_playing) {
        _playing->volume = volume;
        if (_playing->channel >= 0) {
            Mix_Volume(_playing->channel, Level(_playing->level * volume));
        }
    }
}

Sounds::Sounds(const Folder& assets, Clock& clock, IRandom& random)
    : _assets(assets),
      _clock(clock),
      _random(random),
      _table(std::make_unique<Table>()),
      _speaker(std::make_shared<Speaker>()) {
    ReadDocument(assets, "sounds/sounds.json", *_table);
    Open();
}

Sounds::~Sounds() { Mute(Muter::Background, true); }

void Sounds::Open() {
    const auto begin = [this](const std::string& failure) {
        if (!failure.empty()) {
            LogOnce(LogLevel::Log, "No sound: " + failure);
            return;
        }
        _speaker->open = true;
        ApplyVolumes();
        for (const auto& [playing, effect] : _loops) {
            if (const auto loop = playing.lock()) {
                Begin(*loop, *effect);
            }
        }
    };
    _speaker->wanted = true;
    _device.Run([speaker = _speaker] { return speaker->OpenDevice(); }).Then(_opened.Begin(_life), begin);
}

// Effects end; loops and music go on when the device is opened again.
void Sounds::Close() {
    _opened.End();
    _speaker->open = false;
    _speaker->wanted = false;
    for (const auto& [playing, effect] : _loops) {
        if (const auto loop = playing.lock()) {
            loop->channel = -1;
        }
    }
    _device.Run([speaker = _speaker] { speaker->CloseDevice(); });
}

Sounds::Effect& Sounds::Find(std::string_view name) {
    const auto listed = _table->effects.find(name);
    Effect& effect = listed == _table->effects.end() ? _table->unlisted[std::string(name)] : listed->second;
    if (effect.variants.empty()) {
        effect.variants.emplace_back(name);
    }
    return effect;
}

// False when there is nothing to hear. Files can only be read while the device is open.
bool Sounds::Load(Effect& effect) {
    if (!std::exchange(effect.loaded, true)) {
        for (const std::string& variant : effect.variants) {
            const std::string file = "sounds/" + variant + ".ogg";
            if (Mix_Chunk* chunk = Mix_LoadWAV((_assets.Path() + "/" + file).c_str())) {
                effect.clips.push_back(MakeClip({chunk->abuf, chunk->abuf + chunk->alen}));
                Mix_FreeChunk(chunk);
            } else {
                LogWarning("The sound " + file + " can't be read: " + Mix_GetError());
            }
        }
    }
    return !effect.clips.empty();
}

bool Sounds::Audible() const { return _speaker->open; }
bool Sounds::Knows(std::string_view name) const { return _table->effects.contains(name); }

float Sounds::Spread(float by) { return by > 0 ? _random.Float(1 - by, 1 + by) : 1; }

void Sounds::Play(std::string_view name) {
    Effect& effect = Find(name);
    if (!_speaker->open || !Load(effect) || effect.resting.Pending() ||
        static_cast<int>(_speaker->ChannelsOf(effect).size()) >= effect.atOnce) {
        return;
    }
    effect.resting = _clock.Real(effect.gap);
    _speaker->Play(Pitched(effect.Choose(_random), Spread(effect.pitchSpread)),
                   effect.volume * Spread(effect.volumeSpread), &effect);
}

void Sounds::Stop(std::string_view name) {
    for (const int channel : _speaker->ChannelsOf(Find(name))) {
        Mix_FadeOutChannel(channel, fadeMilliseconds);
    }
}

SoundLoop Sounds::Loop(std::string_view name) {
    Effect& effect = Find(name);
    SoundLoop loop;
    loop._playing = std::make_shared<SoundLoop::Playing>();
    loop._playing->level = effect.volume;
    std::erase_if(_loops, [](const auto& one) { return one.first.expired(); });
    _loops.emplace_back(loop._playing, &effect);
    if (_speaker->open) {
        Begin(*loop._playing, effect);
    }
    return loop;
}

void Sounds::Begin(SoundLoop::Playing& loop, Effect& effect) {
    if (Load(effect)) {
        loop.channel = _speaker->Play(effect.clips.front(), loop.level * loop.volume, nullptr);
    }
}

void Sounds::StartMusic(std::string_view playlist) {
    if (_playlist == playlist) {
        return;
    }
    _playlist = playlist;
    std::vector<std::string> files;
    for (const std::string& song : SongsOf(_playlist)) {
        files.push_back(_assets.Path() + "/sounds/" + song + ".ogg");
    }
    if (files.empty()) {
        LogOnce(LogLevel::Warning, "There is no playlist \"" + _playlist + "\"");
    }
    _speaker->songs.Play(std::move(files));
}

std::vector<std::string> Sounds::SongsOf(std::string_view playlist) const {
    const auto found = _table->playlists.find(playlist);
    return found == _table->playlists.end() ? std::vector<std::string>() : found->second;
}

void Sounds::StopMusic() {
    _playlist.clear();
    _speaker->songs.Play({});
}

void Sounds::SetVolume(Group group, float volume) {
    _volumes[static_cast<int>(group)] = volume;
    ApplyVolumes();
}

void Sounds::Mute(Muter muter, bool muted) {
    _muted[static_cast<int>(muter)] = muted;
    if (muter == Muter::Background && muted == _opened.Running()) {
        muted ? Close() : Open();
    }
    ApplyVolumes();
}

void Sounds::ApplyVolumes() {
    if (!_speaker->open) {
        return;  // sound fades out when the device is closed, and in when it is opened
    }
    const float all = _muted[0] || _muted[1] ? 0.f : 1.f;
    const float music = _table->musicVolume * _volumes[static_cast<int>(Group::Music)];
    _speaker->songs.SetVolume(all * music);
    _speaker->songs.SetEffectsVolume(all * _volumes[static_cast<int>(Group::Effects)]);
}
