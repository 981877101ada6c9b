#include "shell/MusicController.h"

#include "engine/core/Needs.h"
#include "engine/device/Sounds.h"

namespace shell {

void MusicController::StartMusic(std::string playlist) {
    _playlist = std::move(playlist);
    _sounds.StartMusic(_playlist);
}

std::vector<std::string> MusicController::GetSound(std::string_view soundName) const {
    return _sounds.SongsOf(soundName);
}

void MusicController::ToggleMusic(bool isEnabled) {
    _sounds.SetVolume(Sounds::Group::Music, isEnabled ? 1.f : 0.f);
    if (isEnabled) {
        _sounds.StartMusic(_playlist);
    }
}

}  // namespace shell

template<>
Type Describe<shell::MusicController>() {
    return Class<shell::MusicController>("Shell.MusicController").Needs<Sounds>();
}
