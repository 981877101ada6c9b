#include "../engine/device/Recorder.h"
#include "../engine/device/Until.h"
#include "Player.h"
#include "Town.h"
#include "engine/device/Sounds.h"
#include "settings/SettingsController.h"

#include <gtest/gtest.h>

namespace {

TEST(Sound, IsSilentDuringVideosAndWhenThePlayerWantsIt) {
    const RecorderIn<> device;
    play::Town town(2);
    play::Player player(town);
    Until([&town] {
        town.Play(.1);
        return town.engine.sounds.Audible();
    });
    town.Play(5);
    EXPECT_TRUE(device.Hears());
    player.Tap("incomeBoostBtn");
    player.Tap("IncomeBoost/adButton", 1);
    EXPECT_FALSE(device.Hears());
    town.Play(10);
    EXPECT_TRUE(device.Hears());
    town.Get<settings::SettingsController>().OnMusicStateChanged();
    town.Get<settings::SettingsController>().OnSoundStateChanged();
    EXPECT_FALSE(device.Hears());
}

}  // namespace
