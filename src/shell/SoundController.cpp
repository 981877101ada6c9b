#include "shell/SoundController.h"

#include "definitions/Buildings.h"
#include "engine/core/EnumName.h"
#include "engine/core/Needs.h"
#include "engine/device/Sounds.h"

namespace shell {

void SoundController::Play(definitions::SoundNameEnum name) { _sounds.Play(NameOf(name)); }

void SoundController::ToggleSound(bool isEnabled) {
    _sounds.SetVolume(Sounds::Group::Effects, isEnabled ? 1.f : 0.f);
}

}  // namespace shell

template<>
Type Describe<shell::SoundController>() {
    return Class<shell::SoundController>("Shell.SoundController")
        .Is<shell::ISoundController>()
        .Needs<Sounds>();
}
