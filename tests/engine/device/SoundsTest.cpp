#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Folder.h"
#include "engine/device/Sounds.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

// Nobody hears it; what counts is that nothing fails, with a device and without.
TEST(Sounds, PlayWithAndWithoutADevice) {
    for (const char* driver : {"dummy", "none-such"}) {
        setenv("SDL_AUDIODRIVER", driver, 1);
        Random random(1);
        const Folder assets = Folder::Assets();
        LogCapture log;
        Sounds sounds(assets, random);
        log.Take();
        sounds.Play("coin_gain");
        sounds.Play("button");
        const int wheels = sounds.StartLoop("cart_wheels");
        sounds.StartMusic("farm");
        sounds.Mute(true);
        sounds.SetVolume(Sounds::Group::Music, .5f);
        sounds.Step(.1f);
        sounds.PauseMusic(true);
        sounds.StopLoop(wheels);
        EXPECT_TRUE(log.Take().empty());
        sounds.StartMusic("polka");
        EXPECT_EQ(log.Take().size(), 1u);
    }
    unsetenv("SDL_AUDIODRIVER");
}

}  // namespace
