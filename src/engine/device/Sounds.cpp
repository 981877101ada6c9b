#include "engine/device/Sounds.h"

#include "engine/core/Csv.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/device/Folder.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cstdint>
#include <utility>

namespace {

constexpr int rate = 44100;
constexpr int channels = 24;
constexpr int fadeMilliseconds = 1500;
constexpr int timesInARow = 2;  // each song of a playlist
constexpr float musicLevel = .5f;

struct FreeChunk {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
using Chunk = std::unique_ptr<Mix_Chunk, FreeChunk>;

// The same sound played a little faster or slower. Samples are pairs of 16 bits, as the device was opened.
Chunk Pitched(const Mix_Chunk& chunk, float factor) {
    const std::uint32_t frames = chunk.alen / 4;
    const auto count = static_cast<std::uint32_t>(static_cast<float>(frames) / factor);
    auto* samples = static_cast<std::int16_t*>(SDL_malloc(count * 4));
    const auto* source = reinterpret_cast<const std::int16_t*>(chunk.abuf);
    for (std::uint32_t i = 0; i < count; ++i) {
        const std::uint32_t at =
            std::min(static_cast<std::uint32_t>(static_cast<float>(i) * factor), frames - 1);
        samples[2 * i] = source[2 * at];
        samples[2 * i + 1] = source[2 * at + 1];
    }
    Chunk pitched(Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(samples), count * 4));
    if (pitched) {
        pitched->allocated = 1;  // the chunk frees the samples
    }
    return pitched;
}

}  // namespace

struct Sounds::Effect {
    float volume = 1;
    float gap = 0;
    float pitch = 0;
    float last = -100;
    bool tried = false;
    std::vector<Chunk> chunks;  // variants of its pitch
};

struct Sounds::Player {
    Mix_Music* music = nullptr;

    ~Player() {
        Mix_HaltMusic();
        Mix_FreeMusic(music);
    }
};

Sounds::Sounds(const Folder& assets, IRandom& random) : _assets(assets), _random(random) {
    std::vector<std::string> row;
    const std::string effects = assets.Read("sounds/effects.csv").value_or("");
    CsvReader effectRows(effects);
    for (effectRows.Next(row); effectRows.Next(row) && row.size() >= 4;) {
        auto effect = std::make_unique<Effect>();
        effect->volume = ToNumber<float>(row[1]).value_or(1);
        effect->gap = ToNumber<float>(row[2]).value_or(0);
        effect->pitch = ToNumber<float>(row[3]).value_or(0);
        _effects[row[0]] = std::move(effect);
    }
    const std::string playlists = assets.Read("sounds/playlists.csv").value_or("");
    CsvReader songRows(playlists);
    for (songRows.Next(row); songRows.Next(row) && row.size() >= 2;) {
        _playlists[row[0]].push_back(row[1]);
    }
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(rate, AUDIO_S16SYS, 2, 1024) != 0) {
        LogInfo(std::string("No sound: ") + SDL_GetError());
        return;
    }
    Mix_AllocateChannels(channels);
    _player = std::make_unique<Player>();
    ApplyVolumes();
}

Sounds::~Sounds() {
    if (_player) {
        Mix_HaltChannel(-1);
        _effects.clear();
        _player.reset();
        Mix_CloseAudio();
    }
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

Sounds::Effect* Sounds::Load(std::string_view name) {
    const auto found = _effects.find(name);
    if (found == _effects.end()) {
        LogOnce(LogLevel::Warning, "There is no sound \"" + std::string(name) + "\"");
        return nullptr;
    }
    Effect& effect = *found->second;
    if (!std::exchange(effect.tried, true)) {
        const std::string file = _assets.Path() + "/sounds/" + std::string(name) + ".ogg";
        Chunk chunk(Mix_LoadWAV(file.c_str()));
        if (!chunk) {
            LogWarning("The sound \"" + std::string(name) + "\" can't be read: " + Mix_GetError());
            return nullptr;
        }
        if (effect.pitch > 0) {
            effect.chunks.push_back(Pitched(*chunk, 1 - effect.pitch));
            effect.chunks.push_back(Pitched(*chunk, 1 + effect.pitch));
        }
        effect.chunks.push_back(std::move(chunk));
    }
    return effect.chunks.empty() ? nullptr : &effect;
}

void Sounds::Play(std::string_view name) {
    Effect* effect = _player ? Load(name) : nullptr;
    if (!effect || _now - effect->last < effect->gap) {
        return;
    }
    effect->last = _now;
    const int variant = _random.Int(0, static_cast<int>(effect->chunks.size()) - 1);
    const int channel = Mix_PlayChannel(-1, effect->chunks[static_cast<std::size_t>(variant)].get(), 0);
    if (channel >= 0) {
        Mix_Volume(channel, static_cast<int>(MIX_MAX_VOLUME * effect->volume));
    }
}

int Sounds::StartLoop(std::string_view name) {
    Effect* effect = _player ? Load(name) : nullptr;
    const int channel = effect ? Mix_FadeInChannel(-1, effect->chunks.back().get(), -1, 200) : -1;
    if (channel >= 0) {
        Mix_Volume(channel, static_cast<int>(MIX_MAX_VOLUME * effect->volume));
    }
    return channel;
}

void Sounds::StopLoop(int loop) {
    if (_player && loop >= 0) {
        Mix_FadeOutChannel(loop, 200);
    }
}

void Sounds::StartMusic(std::string_view playlist) {
    if (_playlist == playlist) {
        return;
    }
    if (!_playlists.contains(playlist)) {
        LogOnce(LogLevel::Warning, "There is no playlist \"" + std::string(playlist) + "\"");
        return;
    }
    _playlist = playlist;
    _song = 0;
    if (_player) {
        Mix_FadeOutMusic(fadeMilliseconds);  // the next one begins when it has gone
    }
}

void Sounds::StopMusic() {
    _playlist.clear();
    if (_player) {
        Mix_FadeOutMusic(fadeMilliseconds);
    }
}

void Sounds::PauseMusic(bool paused) {
    _paused = paused;
    if (_player) {
        paused ? Mix_PauseMusic() : Mix_ResumeMusic();
    }
}

void Sounds::SetVolume(Group group, float volume) {
    _volumes[static_cast<int>(group)] = std::clamp(volume, 0.f, 1.f);
    ApplyVolumes();
}

void Sounds::Mute(bool muted) {
    _muted = muted;
    ApplyVolumes();
}

void Sounds::ApplyVolumes() {
    if (_player) {
        Mix_MasterVolume(_muted ? 0 : static_cast<int>(MIX_MAX_VOLUME * _volumes[0]));
        Mix_VolumeMusic(_muted ? 0 : static_cast<int>(MIX_MAX_VOLUME * musicLevel * _volumes[1]));
    }
}

void Sounds::Step(float seconds) {
    _now += seconds;
    if (_player && !_playlist.empty() && !_paused && !Mix_PlayingMusic()) {
        PlayNextSong();
    }
}

void Sounds::PlayNextSong() {
    const std::vector<std::string>& songs = _playlists[_playlist];
    const std::string& song = songs[_song++ % songs.size()];
    Mix_FreeMusic(
        std::exchange(_player->music, Mix_LoadMUS((_assets.Path() + "/sounds/" + song + ".ogg").c_str())));
    if (!_player->music || Mix_FadeInMusic(_player->music, timesInARow, fadeMilliseconds) != 0) {
        LogWarning("The song \"" + song + "\" can't be played: " + Mix_GetError());
        _playlist.clear();
    }
}
