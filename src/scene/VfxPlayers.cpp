#include "scene/VfxPlayers.h"

#include "engine/motion/Figure.h"
#include "engine/motion/Particles.h"
#include "engine/stage/ViewFiller.h"

namespace scene {

void AbstractVfxPlayer::Visit(Fields& f) { f("objectsToDisableOnPlay", _objectsToDisableOnPlay); }

void AbstractVfxPlayer::Play() {
    for (const Ref<Object>& object : _objectsToDisableOnPlay) {
        if (object) {
            object->SetActive(false);
        }
    }
    OnPlay();
}

void ParticleVfxPlayer::Visit(Fields& f) {
    AbstractVfxPlayer::Visit(f);
    f("particleSystem", _particleSystem);
}

void ParticleVfxPlayer::OnPlay() {
    _particleSystem->Owner().SetActive(true);
    _particleSystem->Play();
}

void ParticleVfxPlayer::Stop() { _particleSystem->Stop(); }

float ParticleVfxPlayer::GetDuration() const { return _particleSystem->settings.duration; }

void FigureVfxPlayer::Visit(Fields& f) {
    AbstractVfxPlayer::Visit(f);
    f("figure", _figure)("clip", _clip)("duration", _duration);
}

void FigureVfxPlayer::OnPlay() {
    _figure->Owner().SetActive(true);
    _figure->Play(_clip, false, 0);
}

void FigureVfxPlayer::Stop() { _figure->Owner().SetActive(false); }

}  // namespace scene

template<>
Type Describe<scene::ParticleVfxPlayer>() {
    return Class<scene::ParticleVfxPlayer>("Scene.ParticleVfxPlayer");
}
template<>
Type Describe<scene::FigureVfxPlayer>() {
    return Class<scene::FigureVfxPlayer>("Scene.FigureVfxPlayer");
}
