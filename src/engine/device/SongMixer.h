#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

// Mixes the music with the effects. The songs follow one another endlessly, each fading into the next, and
// are read from their files while they play. The mixer knows no device; whatever plays the sound calls Mix,
// on any thread. No volume ever jumps, as that would crackle.
class SongMixer {
public:
    static constexpr int rate = 44100;

    SongMixer();
    ~SongMixer();

    void Play(std::vector<std::string> files);  // none for silence

    // `fade` is in seconds. At volume 0 the songs stand still, and later go on from there.
    static constexpr float usualFade = .4f;  // seconds in which the music follows a change of its volume
    void SetVolume(float volume, float fade = usualFade);
    void SetEffectsVolume(float volume, float fade = usualFade);

    // The samples already hold the effects. A frame is a pair of samples, left and right.
    void Mix(std::int16_t* samples, int frames);

private:
    struct Song;
    struct Fader {
        void FadeTo(float volume, float seconds);
        float Step() { return now += std::clamp(wanted - now, -step, step); }  // for the next frame

        float now = 0;
        float wanted = 0;
        float step = 0;
    };

    void BeginNext();

    std::mutex _mutex;
    std::vector<std::string> _files;
    std::size_t _next = 0;
    std::vector<std::unique_ptr<Song>> _songs;  // the last one stays, the others fade out
    std::vector<float> _sum;
    Fader _volume{1, 1};
    Fader _effectsVolume{1, 1};
};
