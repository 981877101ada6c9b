#include "scene/BeeEatingAnimator.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Spline.h"
#include "world/Visuals.h"

namespace scene {

namespace {

constexpr float longestTakeOff = 5;  // seconds that a bee may take to rise
constexpr float takeOff = 1;         // seconds before each check whether it flies
constexpr float approach = .1f;
constexpr Vec2 above{0, 8};      // from its place to where its flight begins
constexpr Vec2 rim{20, 6};       // where it lands at the trough
constexpr Vec2 overHead{0, 46};  // bends its path into an arc

}  // namespace

void BeeEatingAnimator::Visit(Fields& f) { f("animator", _animator)("flyingDuration", _flyingDuration); }

Promise<> BeeEatingAnimator::PlayEat(Entity entity) {
    if (!_eating) {
        _entity = entity;
        _restPosition = Owner().place.position;
        _restScale = Owner().scale;
        _meal = FindMeal();
        _eating = std::make_unique<Lifetime>();
        _done = Eat(*_eating);
    }
    return _done;
}

// The near rim of the trough.
Vec2 BeeEatingAnimator::FindMeal() const {
    const Object* trough = Owner().Parent()->FindObject("trough");
    const float side = _restPosition.x < 0 ? -1.f : 1.f;
    return trough ? trough->place.position + Vec2{side * rim.x, rim.y} : _restPosition;
}

Promise<> BeeEatingAnimator::Eat(Lifetime&) {
    if (_entity.Alive()) {
        _entity.Set<world::CustomAnimActive>(true);
    }
    co_await TakeOff();
    _flight = Tween(MoveTo(Owner(), _restPosition + above, approach, Ease::Linear));
    co_await _flight.Finished();
    co_await Fly(0, 1);
    _animator->SetBool("moving", false);
    _animator->SetBool("eating", true);
    co_await Tween::Sequence(Owner()).Wait(eatingSeconds).Finished();
    _animator->SetBool("eating", false);
    Owner().scale.x = -_restScale.x;
    co_await TakeOff();
    co_await Fly(1, 0);
    _flight = Tween(MoveTo(Owner(), _restPosition, approach, Ease::Linear));
    co_await _flight.Finished();
    Land();
}

Promise<> BeeEatingAnimator::TakeOff() {
    _animator->SetBool("moving", true);
    float waited = 0;
    do {
        co_await Tween::Sequence(Owner()).Wait(takeOff).Finished();
        waited += takeOff;
    } while (waited < longestTakeOff && _animator->State() != "walk");
}

Promise<> BeeEatingAnimator::Fly(float from, float to) {
    const Vec2 points[] = {_restPosition + above, _restPosition + overHead, _meal + overHead, _meal};
    const auto place = [this, way = Spline::Bezier(points)](float part) {
        Owner().place.position = way.Point(part);
    };
    _flight = Tween(ChangeValue(Owner(), from, to, _flyingDuration, place, Ease::InOutSine));
    co_await _flight.Finished();
}

void BeeEatingAnimator::Land() {
    _flight.Kill();
    if (_animator) {  // else the whole farm is being destroyed
        _animator->SetBool("moving", false);
        _animator->SetBool("eating", false);
    }
    Owner().place.position = _restPosition;
    Owner().scale = _restScale;
    if (_entity.Alive()) {
        _entity.Set<world::CustomAnimActive>(false);
    }
    _eating.reset();
}

void BeeEatingAnimator::Disabled() {
    if (_eating) {
        Land();
    }
}

}  // namespace scene

template<>
Type Describe<scene::BeeEatingAnimator>() {
    return Class<scene::BeeEatingAnimator>("Scene.BeeEatingAnimator");
}
