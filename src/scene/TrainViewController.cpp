#include "scene/TrainViewController.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "scene/GameEventFX.h"

#include <algorithm>

namespace scene {

namespace {

constexpr float walkSpeed = 110;  // at which the wheels of the clip don't slide
constexpr float leastWait = .1f;  // seconds

void Play(const OptionalRef<ParticleSystem>& effect) {
    if (effect) {
        effect->Play();
    }
}

}  // namespace

void TrainViewController::Visit(Fields& f) {
    f("animators", _animators)("steamVfx", _steamVfx)("steamVfxAnotherPipe", _steamVfxAnotherPipe);
    f("departureDustVfx", _departureDustVfx)("arrivalDustVfx", _arrivalDustVfx);
    f("updatedTrainVfx", _updatedTrainVfx)("gameEventFx", _gameEventFx);
}

void TrainViewController::SetRoute(const definitions::Valley::Train& route, float unit) {
    _station = route.stop * unit;
    _departure = route.leave * unit;
    _arrival = route.arrive * unit;
    _movementSpeed = route.speed * unit;
    Reset();
}

void TrainViewController::Created() {
    Animator& engine = *_animators.front();
    engine.event.Subscribe(life, [this](const std::string& event) {
        if (event == "puff") {
            Puff();
        }
    });
}

// `Train.view` says how the steam of the train looks, `Engine.anim` when it puffs.
void TrainViewController::Puff() {
    Play(_steamVfx);
    if (_isPlaying) {
        Play(_steamVfxAnotherPipe);
    }
}

Promise<> TrainViewController::PlayAnimation(float animationLength) {
    Reset();
    StartTrain();
    const float leaving = (_departure - _station).Length() / _movementSpeed;
    const float arriving = (_station - _arrival).Length() / _movementSpeed;
    const float away = animationLength - leaving - arriving;
    _trip = Tween::Sequence(Owner());
    _trip.Then(MoveTo(Owner(), _departure, leaving, Ease::InQuad));
    _trip.Wait(away > leastWait ? away : 0).Call([this] { Arrive(); });
    _trip.Then(MoveTo(Owner(), _station, arriving, Ease::OutQuad));
    _trip.OnEnd([this] { StopTrain(); });
    departed.Raise();
    return _trip.Finished();
}

void TrainViewController::Arrive() {
    Owner().place.position = _arrival;
    Play(_arrivalDustVfx);
}

void TrainViewController::Reset() {
    _trip.Kill();
    StopTrain();
    Owner().place.position = _cachedPosition = _station;
}

void TrainViewController::StartTrain() {
    _isPlaying = true;
    Play(_departureDustVfx);
    if (_gameEventFx && _gameEventFx->IsGolden()) {
        Play(_updatedTrainVfx);
    }
    for (const Ref<Animator>& animator : _animators) {
        animator->SetBool("moving", true);
    }
}

void TrainViewController::StopTrain() {
    _isPlaying = false;
    for (const Ref<Animator>& animator : _animators) {
        animator->SetBool("moving", false);
        animator->timeScale = 1;
    }
}

void TrainViewController::Update(float deltaTime) {
    if (!_isPlaying || deltaTime <= 0) {
        return;
    }
    const float speed = (Owner().place.position - _cachedPosition).Length() / deltaTime;
    _cachedPosition = Owner().place.position;
    for (const Ref<Animator>& animator : _animators) {
        const bool rolls = animator->State() == "walk";
        animator->timeScale = rolls ? std::clamp(speed / walkSpeed, .2f, 4.f) : 1;
    }
}

}  // namespace scene

template<>
Type Describe<scene::TrainViewController>() {
    return Class<scene::TrainViewController>("Scene.TrainViewController");
}
