#include "definitions/Buildings.h"
#include "engine/core/Clock.h"
#include "engine/core/Fields.h"
#include "engine/core/Scope.h"
#include "shell/FarmSoundAccentController.h"
#include "shell/SoundController.h"

#include <gtest/gtest.h>

using namespace shell;
using definitions::SoundNameEnum;

namespace {

struct Ear final : ISoundController {
    void Play(SoundNameEnum name) override { heard.append(NameOf(name)).append(" "); }

    std::string heard;
};

TEST(FarmSoundAccent, LeavesFiveSecondsBeforeEachVoice) {
    Clock clock;
    Ear ear;
    Scope application("application");
    application.Give(clock).Give<ISoundController>(ear).Add<FarmSoundAccentController>().Start();
    auto& accents = application.Get<FarmSoundAccentController>();

    const std::pair<double, SoundNameEnum> upgrades[] = {{4, SoundNameEnum::AccentCow},
                                                         {2, SoundNameEnum::AccentPig},
                                                         {3, SoundNameEnum::AccentBee},
                                                         {3, SoundNameEnum::AccentDuck}};
    for (const auto& [seconds, sound] : upgrades) {
        clock.Step(seconds / 2, 2);  // of game time
        accents.PlaySound(sound);
    }
    EXPECT_EQ(ear.heard, "accent_pig accent_duck ");
}

}  // namespace
