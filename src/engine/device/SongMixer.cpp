#include "engine/device/SongMixer.h"

#include "engine/core/Log.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int timesInARow = 2;     // that a song is played, before the next one begins
constexpr float crossFade = 1.5f;  // seconds in which one song gives way to the next

}  // namespace

struct SongMixer::Song {
    explicit Song(const std::string& path) : open(ov_fopen(path.c_str(), &file) == 0) {
        fader.FadeTo(1, crossFade);
    }
    ~Song() {
        if (open) {
            ov_clear(&file);
        }
    }
    Song(const Song&) = delete;

    bool Usable() { return open && ov_info(&file, -1)->rate == rate && ov_pcm_total(&file, -1) > 0; }
    void AddTo(float* sum, int frames);

    OggVorbis_File file{};
    bool open;
    int rounds = 0;
    Fader fader;
};

void SongMixer::Song::AddTo(float* sum, int frames) {
    bool again = false;  // at most once, or a damaged file would keep this going for ever
    while (frames > 0) {
        float** channels = nullptr;
        const auto count = static_cast<int>(ov_read_float(&file, &channels, frames, nullptr));
        if (count > 0) {
            const float* left = channels[0];
            const float* right = channels[ov_info(&file, -1)->channels > 1 ? 1 : 0];
            for (int i = 0; i < count; ++i) {
                const float gain = std::sqrt(fader.Step());  // two songs together are as loud as one
                *sum++ += gain * left[i];
                *sum++ += gain * right[i];
            }
            frames -= count;
        } else if (std::exchange(again, true) || ov_pcm_seek(&file, 0) != 0) {
            return;
        } else {
            ++rounds;
        }
    }
}

void SongMixer::Fader::FadeTo(float volume, float seconds) {
    wanted = volume;
    step = std::abs(volume - now) / (seconds * rate);
}

SongMixer::SongMixer() = default;
SongMixer::~SongMixer() = default;

void SongMixer::Play(std::vector<std::string> files) {
    const std::lock_guard lock(_mutex);
    _files = std::move(files);
    _next = 0;
    BeginNext();
}

void SongMixer::SetVolume(float volume, float fade) {
    const std::lock_guard lock(_mutex);
    _volume.FadeTo(volume, fade);
}
void SongMixer::SetEffectsVolume(float volume, float fade) {
    const std::lock_guard lock(_mutex);
    _effectsVolume.FadeTo(volume, fade);
}

void SongMixer::BeginNext() {
    for (const std::unique_ptr<Song>& song : _songs) {
        song->fader.FadeTo(0, crossFade);
    }
    std::erase_if(_songs, [](const auto& song) { return song->fader.now <= 0; });  // nobody has heard it yet
    for (std::size_t tries = 0; tries < _files.size(); ++tries) {
        const std::string& file = _files[_next++ % _files.size()];
        auto song = std::make_unique<Song>(file);
        if (song->Usable()) {
            _songs.push_back(std::move(song));
            return;
        }
        LogOnce(LogLevel::Warning, "No song in Ogg Vorbis at 44100 Hz: " + file);
    }
}

// Music and effects together. Samples that are too loud for the speaker are cut off, which sounds like a
// crackle.
void SongMixer::Mix(std::int16_t* samples, int frames) {
    const std::lock_guard lock(_mutex);
    _sum.assign(2 * static_cast<std::size_t>(frames), 0);
    if (_volume.now > 0 || _volume.wanted > 0) {
        for (const std::unique_ptr<Song>& song : _songs) {
            song->AddTo(_sum.data(), frames);
        }
        std::erase_if(_songs, [](const auto& song) { return song->fader.now + song->fader.wanted <= 0; });
        if (_files.size() > 1 && !_songs.empty() && _songs.back()->rounds >= timesInARow) {
            BeginNext();
        }
    } else {  // nobody hears the others fade
        std::erase_if(_songs, [](const auto& song) { return song->fader.wanted <= 0; });
    }
    for (std::size_t i = 0; i < _sum.size(); i += 2) {
        const float effects = _effectsVolume.Step();
        const float music = 32767 * _volume.Step();
        for (const std::size_t side : {i, i + 1}) {
            const float sample = effects * samples[side] + music * _sum[side];
            samples[side] = static_cast<std::int16_t>(std::clamp(sample, -32768.f, 32767.f));
        }
    }
}
