#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

// The music: songs that follow one another without an end, each fading over into the next. They are read from
// their files while they are heard. It knows no device; whoever has one lets it mix, on any thread.
class SongMixer {
public:
    static constexpr int rate = 44100;

    SongMixer();
    ~SongMixer();

    void Play(std::vector<std::string> files);  // none for silence
    void SetVolume(float volume);               // at 0 the songs stand still, and go on from there later

    void Mix(std::int16_t* samples, int frames);  // a frame is a pair of samples, left and right

private:
    struct Song;
    struct Fader {
        float Step(float step);

        float now = 0;
        float wanted = 0;
    };

    void BeginNext();

    std::mutex _mutex;
    std::vector<std::string> _files;
    std::size_t _next = 0;
    std::vector<std::unique_ptr<Song>> _songs;  // the last one stays, the others fade out
    std::vector<float> _sum;
    Fader _volume{1, 1};
    float _volumeStep = 0;  // for a frame
};
