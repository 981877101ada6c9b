#include "shell/FarmSoundAccentController.h"

#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "shell/SoundController.h"

namespace shell {

void FarmSoundAccentController::OnInitialise() { _silence = _clock.Game(delayBetweenSounds); }

void FarmSoundAccentController::PlaySound(definitions::SoundNameEnum name) {
    if (!_silence.Pending()) {
        _sounds.Play(name);
        _silence = _clock.Game(delayBetweenSounds);
    }
}

}  // namespace shell

template<>
Type Describe<shell::FarmSoundAccentController>() {
    return Class<shell::FarmSoundAccentController>("Shell.FarmSoundAccentController")
        .Needs<Clock, shell::ISoundController>();
}
