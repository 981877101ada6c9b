#include "services/MuteSoundOnAds.h"

#include "economy/IAdsController.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/device/Sounds.h"
#include "engine/stage/Stage.h"

namespace services {

void MuteSoundOnAds::OnInitialise() {
    _stage.sceneOpened.Subscribe(life, [this](Scene&) { UnmuteSound(); });
    _ads.adsStart.Subscribe(life, [this](const economy::AdStart&) { MuteSound(); });
    _ads.adsClosed.Subscribe(life, [this](economy::EventAdFormat) { Unmute(); });
    _ads.adsFailed.Subscribe(life, [this](const economy::AdFailure&) { Unmute(); });
    _ads.adsTimeout.Subscribe(life, [this](float) { Unmute(); });
}

// This also stops the previous advertisement from bringing the sound back now.
void MuteSoundOnAds::MuteSound() {
    _sounds.Mute(Sounds::Muter::Advertisement, true);
    GiveUp(_restoring.Begin(life));
}

Promise<> MuteSoundOnAds::GiveUp(Lifetime&) {
    co_await _clock.Real(economy::longestVideo);
    UnmuteSound();
}

void MuteSoundOnAds::UnmuteSound() { _sounds.Mute(Sounds::Muter::Advertisement, false); }

void MuteSoundOnAds::Unmute() { Restore(_restoring.Begin(life)); }

// Twice, in case the advertisement has turned the sound off again.
Promise<> MuteSoundOnAds::Restore(Lifetime&) {
    constexpr double secondTime = 2;  // seconds after a video until the sound is turned on again
    co_await _clock.Frames(1);
    UnmuteSound();
    co_await _clock.Real(secondTime);
    UnmuteSound();
}

}  // namespace services

template<>
Type Describe<services::MuteSoundOnAds>() {
    return Class<services::MuteSoundOnAds>("Services.MuteSoundOnAds")
        .Is<states::IFarmListener>()
        .Needs<Lifetime, economy::IAdsController, Stage, Sounds, Clock>();
}
