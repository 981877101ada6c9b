#include "engine/motion/Particles.h"

#include "engine/core/Fields.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Object.h"
#include "engine/stage/Stage.h"

#include <algorithm>
#include <cmath>

void ParticleSettings::Visit(Fields& f) {
    f("pictures", pictures)("duration", duration)("loop", loop)("burst", burst)("rate", rate)("most", most);
    f("lifetime", lifetime)("speed", speed)("direction", direction)("size", size)("spin", spin)("area", area);
    f("gravity", gravity)("drag", drag)("grow", grow)("fade", fade)("leavesBehind", leavesBehind);
}

void ParticleSystem::Visit(Fields& f) {
    settings.Visit(f);
    f("playsAtStart", playsAtStart);
}

std::uint64_t ParticleSystem::NextSeed() {
    static std::uint64_t seed = 0;
    return ++seed;
}

void ParticleSystem::Enabled() {
    Join(Owner().OnStage().animators);
    if (playsAtStart) {
        Play();
    }
}

void ParticleSystem::Disabled() {
    Leave();
    _playing = false;
    _particles.clear();
}

void ParticleSystem::Play() {
    _playing = true;
    _time = _due = 0;
    _particles.reserve(static_cast<std::size_t>(settings.most));
    Emit(settings.burst);
}

void ParticleSystem::Stop() { _playing = false; }

void ParticleSystem::Step(StepTime time) {
    const bool wasAlive = IsAlive();
    const float seconds = time.game * timeScale;
    Move(seconds);
    if (_playing) {
        _time += seconds;
        _due += settings.rate * seconds;
        const float whole = std::floor(_due);
        _due -= whole;
        Emit(static_cast<int>(whole));
        if (_time >= settings.duration) {
            _playing = settings.loop;
            _time = std::fmod(_time, settings.duration);
            Emit(_playing ? settings.burst : 0);
        }
    }
    if (wasAlive && !IsAlive()) {
        ended.Raise();
    }
}

void ParticleSystem::Emit(int count) {
    const int kinds = static_cast<int>(settings.pictures.size());
    const int room = kinds > 0 ? settings.most - static_cast<int>(_particles.size()) : 0;
    const Matrix toRoot = settings.leavesBehind ? Owner().ToRoot() : Matrix();
    for (int i = 0; i < std::min(count, room); ++i) {
        const Vec2 direction = Matrix::Rotate(Drawn(settings.direction)).right;
        const Vec2 velocity = direction * Drawn(settings.speed);
        const Vec2 start{Drawn({-.5f, .5f}) * settings.area.x, Drawn({-.5f, .5f}) * settings.area.y};
        const float lifetime = Drawn(settings.lifetime);
        _particles.push_back({toRoot * start, toRoot.Turn(velocity),
                              Drawn({-180, 180}) * (settings.spin == Vec2{} ? 0.f : 1.f),
                              Drawn(settings.spin), Drawn(settings.size), lifetime, lifetime,
                              _random.Int(0, kinds - 1)});
    }
}

void ParticleSystem::Move(float seconds) {
    const float kept = std::pow(1 - std::clamp(settings.drag, 0.f, 1.f), seconds);
    for (Particle& particle : _particles) {
        particle.velocity = particle.velocity * kept + settings.gravity * seconds;
        particle.position += particle.velocity * seconds;
        particle.rotation += particle.spin * seconds;
        particle.remaining -= seconds;
    }
    std::erase_if(_particles, [](const Particle& particle) { return particle.remaining <= 0; });
}

void ParticleSystem::Draw(Painter& painter, Rect) {
    const IArt& art = Owner().OnStage().looks->art;
    const Matrix fromRoot = settings.leavesBehind ? Owner().ToRoot().Inverse() : Matrix();
    for (const Particle& particle : _particles) {
        const float age = 1 - particle.remaining / particle.lifetime;
        const float size = particle.size * (1 + (settings.grow - 1) * age);
        const float alpha = age < settings.fade ? 1 : (1 - age) / (1 - settings.fade);
        const std::string& picture = settings.pictures[static_cast<std::size_t>(particle.picture)];
        if (const Piece* piece = art.Find(picture)) {
            const Rect room = Rect::Around(fromRoot * particle.position, piece->box.Size() * size);
            painter.Picture(picture, room, look, color.WithAlpha(color.a * alpha), particle.rotation);
        }
    }
}

template<>
Type Describe<ParticleSystem>() {
    return Class<ParticleSystem>("Engine.ParticleSystem");
}
