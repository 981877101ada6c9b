#include "Recorder.h"
#include "Until.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Sounds.h"
#include "engine/device/TempFolder.h"

#include <SDL_audio.h>
#include <SDL_mixer.h>
#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/stat.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <optional>
#include <thread>

namespace {

constexpr std::string_view table = R"({"playlists": {"wheels": ["cart_wheels"]}, "effects": {
    "prize": {"variants": ["chest_open", "reward"], "inTurn": true, "gap": 0.1, "atOnce": 2},
    "high": {"variants": ["reward"], "pitchSpread": 0.1},
    "cart_wheels": {"volume": 0.5}
}})";

struct SoundFolder : TempFolder {
    SoundFolder() {
        for (const char* name : {"chest_open", "reward", "cart_wheels"}) {
            const std::string file = std::string("sounds/") + name + ".ogg";
            folder.Write(file, Folder::Assets().Read(file).value());
        }
        folder.Write("sounds/sounds.json", table);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
};

void WaitFor(const Sounds& sounds) {
    Until([&] { return sounds.Audible(); });
}

// Nobody hears anything: the device's channels tell what a player would hear.
class SoundsTest : public testing::Test, protected SoundFolder {
protected:
    // However slow the machine is, no sound ends meanwhile.
    SoundsTest() { Pause(); }

    void Pause() const {
        WaitFor(sounds);
        SDL_PauseAudioDevice(firstDevice, 1);
    }

    static unsigned Length(int channel) { return Mix_GetChunk(channel)->alen; }

    static constexpr SDL_AudioDeviceID firstDevice = 2;  // SDL keeps 1 for its older functions
    Clock clock;
    Random random{1};
    LogCapture log;
    Sounds sounds{folder, clock, random};
};

TEST_F(SoundsTest, PlayVariantsInTurnButNotTooOften) {
    sounds.Play("prize");
    sounds.Play("prize");
    EXPECT_EQ(Mix_Playing(-1), 1) << "too soon";
    clock.Step(.1);
    sounds.Play("prize");
    EXPECT_EQ(Mix_Playing(-1), 2);
    EXPECT_NE(Length(0), Length(1));
    clock.Step(.1);
    sounds.Play("prize");
    EXPECT_EQ(Mix_Playing(-1), 2) << "too many";

    sounds.Stop("prize");
    sounds.Play("high");
    sounds.Play("reward");
    EXPECT_FALSE(sounds.Knows("reward")) << "an event of a clip would play it from now on";
    EXPECT_EQ(Mix_FadingChannel(0), MIX_FADING_OUT);
    EXPECT_EQ(Mix_FadingChannel(2), MIX_NO_FADING);
    EXPECT_NE(Length(2), Length(1)) << "its pitch did not change";
}

TEST_F(SoundsTest, LoopUntilTheirObjectIsGone) {
    {
        SoundLoop wheels;
        wheels = sounds.Loop("cart_wheels");
        EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
        wheels.SetVolume(.5f);
        EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 4);
        EXPECT_EQ(Mix_FadingChannel(0), MIX_NO_FADING);
    }
    EXPECT_EQ(Mix_FadingChannel(0), MIX_FADING_OUT);
}

TEST_F(SoundsTest, CloseTheDeviceInTheBackgroundAndGoOnLater) {
    SoundLoop wheels = sounds.Loop("cart_wheels");
    SoundLoop gone = sounds.Loop("cart_wheels");
    sounds.Mute(Sounds::Muter::Background, true);
    Until([] { return Mix_QuerySpec(nullptr, nullptr, nullptr) == 0; });
    sounds.Play("high");
    wheels.SetVolume(.5f);
    gone = {};
    sounds.Mute(Sounds::Muter::Background, false);
    Pause();
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 4);
    sounds.Play("high");
    EXPECT_EQ(Mix_Playing(-1), 2) << "it was asked for without a device before";
}

TEST_F(SoundsTest, GoOnSoonHoweverOftenThePlayerWasAway) {
    const SoundLoop wheels = sounds.Loop("cart_wheels");
    SDL_PauseAudioDevice(firstDevice, 0);
    for (int i = 0; i < 200; ++i) {  // to close the device each time would take half a minute
        sounds.Mute(Sounds::Muter::Background, true);
        sounds.Mute(Sounds::Muter::Background, false);
    }
    WaitFor(sounds);
    Until([] { return Mix_Playing(-1) == 1; });
}

using Recorder = RecorderIn<SoundFolder>;

TEST(Sounds, AreMutedUntilNobodyWantsItAnyMore) {
    const Recorder device;
    Clock clock;
    Random random(1);
    Sounds sounds(device.folder, clock, random);
    const SoundLoop wheels = sounds.Loop("cart_wheels");
    WaitFor(sounds);
    EXPECT_TRUE(device.Hears());
    sounds.Mute(Sounds::Muter::Advertisement, true);
    EXPECT_FALSE(device.Hears());
    sounds.Mute(Sounds::Muter::Background, true);
    sounds.Mute(Sounds::Muter::Background, false);
    WaitFor(sounds);
    EXPECT_FALSE(device.Hears());
    sounds.Mute(Sounds::Muter::Advertisement, false);
    EXPECT_TRUE(device.Hears());
}

// The device opens in the middle of a long frame, as at the start of the game.
TEST(Sounds, BeginAsQuietAsThePlayerWants) {
    const Recorder device;
    Clock clock;
    Random random(1);
    Sounds sounds(device.folder, clock, random);
    sounds.SetVolume(Sounds::Group::Music, 0);
    sounds.StartMusic("wheels");
    while (!std::filesystem::exists(device.file)) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_FALSE(device.Hears());
    WaitFor(sounds);
    EXPECT_FALSE(device.Hears());
    sounds.SetVolume(Sounds::Group::Music, 1);
    EXPECT_TRUE(device.Hears());
}

TEST_F(SoundsTest, LogAMissingFileOnceAndStaySilent) {
    for (int i = 0; i < 2; ++i) {
        sounds.Play("polka");
        sounds.Loop("polka").SetVolume(1);
        sounds.StartMusic("polka");
        sounds.StopMusic();
    }
    EXPECT_THAT(log.Take(), testing::SizeIs(2));  // one for the sound and one for the music
}

TEST(Sounds, GoOnInSilenceWithoutADevice) {
    const SoundFolder files;
    setenv("SDL_AUDIODRIVER", "none-such", 1);
    Clock clock;
    Random random(1);
    LogCapture log;
    Sounds sounds(files.folder, clock, random);
    sounds.Play("prize");
    sounds.Stop("prize");
    sounds.Loop("cart_wheels").SetVolume(1);
    sounds.SetVolume(Sounds::Group::Music, .5f);
    Until([&] { return !log.Take().empty(); });
    sounds.Mute(Sounds::Muter::Background, true);
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}

// As with a sound server that hangs: the device can't be opened until somebody reads what it plays.
TEST(Sounds, NeverBlockTheGameWhenTheDeviceHangs) {
    const Recorder device;
    const std::string pipe = device.file + ".pipe";
    mkfifo(pipe.c_str(), S_IRUSR | S_IWUSR);
    std::signal(SIGPIPE, SIG_IGN);  // as the game does
    setenv("SDL_DISKAUDIOFILE", pipe.c_str(), 1);
    setenv("SDL_DISKAUDIODELAY", "20", 1);
    Clock clock;
    Random random(1);
    std::optional<Sounds> sounds;
    sounds.emplace(device.folder, clock, random);
    const SoundLoop wheels = sounds->Loop("cart_wheels");
    sounds->Mute(Sounds::Muter::Background, true);
    sounds->Mute(Sounds::Muter::Background, false);
    EXPECT_FALSE(sounds->Audible());
    const int reader = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
    WaitFor(*sounds);
    EXPECT_EQ(Mix_Playing(-1), 1);
    sounds.reset();
    close(reader);
}

}  // namespace
