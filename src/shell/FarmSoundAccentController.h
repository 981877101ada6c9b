#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Turns.h"

class Clock;

namespace definitions {
enum class SoundNameEnum;
}

namespace shell {

class ISoundController;

// The voices of the animals. There is some time between any two of them, and before the first.
class FarmSoundAccentController final : public IInitialise {
public:
    static constexpr double delayBetweenSounds = 5;  // how often a farm is heard, in seconds of game time

    FarmSoundAccentController(Clock& clock, ISoundController& sounds) : _clock(clock), _sounds(sounds) {}

    void OnInitialise() override;
    void PlaySound(definitions::SoundNameEnum name);

private:
    Clock& _clock;
    ISoundController& _sounds;
    Promise<> _silence;
};

}  // namespace shell
