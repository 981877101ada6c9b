#include "engine/core/Log.h"
#include "engine/device/Folder.h"
#include "engine/device/SongMixer.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>

namespace {

constexpr int rate = SongMixer::rate;
constexpr int round = 24 * rate / 10;  // the length of "cart_wheels", in frames

std::string File(std::string_view name) {
    return Folder::Assets().Path() + "/sounds/" + std::string(name) + ".ogg";
}

// What is heard in that time, left and right in turn. Like a device, this asks for only a little at once.
std::vector<std::int16_t> Hear(SongMixer& mixer, int frames) {
    std::vector<std::int16_t> heard(2 * static_cast<std::size_t>(frames));
    for (int at = 0; at < frames; at += 1000) {
        mixer.Mix(&heard[2 * static_cast<std::size_t>(at)], std::min(1000, frames - at));
    }
    return heard;
}

int Loudest(const std::vector<std::int16_t>& heard) {
    int loudest = 0;
    for (const std::int16_t sample : heard) {
        loudest = std::max(loudest, std::abs(sample));
    }
    return loudest;
}

TEST(SongMixer, BeginsASongAgainWithoutAGap) {
    SongMixer mixer;
    mixer.Play({File("cart_wheels")});
    Hear(mixer, round);
    const std::vector<std::int16_t> second = Hear(mixer, round);
    EXPECT_GT(Loudest(second), 1000);
    EXPECT_EQ(second, Hear(mixer, round));
}

TEST(SongMixer, FadesOverToTheNextSongAndPassesOverAMissingOne) {
    LogCapture log;
    SongMixer mixer;
    mixer.Play({File("cart_wheels"), File("polka"), File("farm_morning")});
    const std::vector<std::int16_t> wheels = Hear(mixer, 2 * round);
    EXPECT_THAT(log.Take(), testing::IsEmpty());
    for (int tenth = 0; tenth < 24; ++tenth) {
        EXPECT_GT(Loudest(Hear(mixer, rate / 10)), 300) << tenth;
    }
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
    EXPECT_NE(Hear(mixer, round), Hear(mixer, round)) << "still the wheels";
}

TEST(SongMixer, StandsStillWhileItCannotBeHeard) {
    LogCapture log;
    SongMixer mixer;
    mixer.Play({File("cart_wheels"), File("polka")});
    Hear(mixer, rate);
    mixer.SetVolume(0);
    EXPECT_GT(Loudest(Hear(mixer, rate / 5)), 0) << "it fades";
    Hear(mixer, rate / 4);
    EXPECT_EQ(Loudest(Hear(mixer, 10 * rate)), 0);
    EXPECT_THAT(log.Take(), testing::IsEmpty()) << "it went on to the next song";
    mixer.SetVolume(1);
    EXPECT_GT(Loudest(Hear(mixer, rate)), 1000);
    mixer.Play({});
    Hear(mixer, 2 * rate);
    EXPECT_EQ(Loudest(Hear(mixer, rate)), 0);
}

TEST(SongMixer, KeepsNoOldSongsOpenWhileItCannotBeHeard) {
    SongMixer mixer;
    mixer.SetVolume(0, .01f);
    const auto openFiles = [&mixer] {
        mixer.Play({File("farm_morning")});
        Hear(mixer, 1000);
        return std::distance(std::filesystem::directory_iterator("/proc/self/fd"), {});
    };
    const auto before = openFiles();
    openFiles();
    EXPECT_EQ(openFiles(), before);
}

TEST(SongMixer, FadesTheEffectsInsteadOfCuttingThemOff) {
    constexpr std::int16_t loud = 10000;
    SongMixer mixer;
    std::int16_t last = loud;
    for (const float volume : {0.f, .5f, 1.f}) {
        mixer.SetEffectsVolume(volume, .1f);
        std::vector<std::int16_t> samples(2 * rate / 10, loud);
        mixer.Mix(samples.data(), rate / 10);
        for (const std::int16_t sample : samples) {
            ASSERT_NEAR(sample, last, 4);
            last = sample;
        }
        EXPECT_NEAR(last, volume * loud, 4);
    }
}

}  // namespace
