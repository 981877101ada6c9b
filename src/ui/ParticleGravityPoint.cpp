#include "ui/ParticleGravityPoint.h"

#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <algorithm>

namespace ui {

namespace {

constexpr float picturesPerSecond = 14;  // how fast flying coins turn

float Force(float part) { return part * part * (3 - 2 * part); }

}  // namespace

void ParticleGravityPoint::Visit(Fields& f) { f("ps", _ps)("forceScale", _forceScale); }

Promise<> ParticleGravityPoint::Play(Vec2 target, int objectCount) {
    _isFlying = true;
    _target = Owner().ToRoot().Inverse() * target;
    _ps->settings.burst = std::clamp(objectCount, 1, _ps->settings.burst);
    _ps->Play();
    return Tween::Delay(Owner(), _ps->settings.duration, [this] { _isFlying = false; })
        .InRealTime()
        .Finished();
}

void ParticleGravityPoint::LateUpdate(float deltaTime) {
    if (!_isFlying) {
        return;
    }
    const float push = Force(std::min(_ps->Time() / _ps->settings.duration, 1.f)) * _forceScale * deltaTime;
    const int pictures = static_cast<int>(_ps->settings.pictures.size());
    for (Particle& particle : _ps->Particles()) {
        const Vec2 way = _target - particle.position;
        if (particle.remaining >= 0 && _target.x * way.x + _target.y * way.y < 0) {
            particle.remaining = -1;
            arrived.Raise();
        } else if (way != Vec2()) {
            particle.velocity += way / way.Length() * push;
            particle.picture = static_cast<int>(particle.remaining * picturesPerSecond) % pictures;
        }
    }
}

}  // namespace ui

template<>
Type Describe<ui::ParticleGravityPoint>() {
    return Class<ui::ParticleGravityPoint>("Ui.ParticleGravityPoint");
}
