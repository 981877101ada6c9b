#include "scene/AnimalAnimators.h"

#include "engine/motion/Animator.h"
#include "world/Visuals.h"

namespace scene {

void RandomIdleStateGraphAnimator::Visit(Fields& f) {
    f("animator", _animator)("idles", _idles)("randomIdleTime", _randomIdleTime);
}

float RandomIdleStateGraphAnimator::PlayRandomIdle(Entity entity) {
    if (_idles.empty() || entity.Has<world::CustomAnimActive>()) {
        return 0;
    }
    const int last = static_cast<int>(_idles.size()) - 1;
    _animator->SetTrigger(_idles[static_cast<std::size_t>(_random.Int(0, last))]);
    return _random.Float(_randomIdleTime.x, _randomIdleTime.y);
}

void StateGraphEatingAnimator::Visit(Fields& f) { f("animator", _animator); }

Promise<> StateGraphEatingAnimator::PlayEat(Entity entity) {
    if (!_eating.Running()) {
        SetEating(entity, true);
        _eating = Tween::Delay(Owner(), eatingSeconds, [this, entity] { SetEating(entity, false); });
    }
    return _eating.Finished();
}

void StateGraphEatingAnimator::SetEating(Entity entity, bool isEating) const {
    _animator->SetBool("eating", isEating);
    if (entity.Alive()) {
        entity.Set<world::CustomAnimActive>(isEating);
    }
}

}  // namespace scene

template<>
Type Describe<scene::RandomIdleStateGraphAnimator>() {
    return Class<scene::RandomIdleStateGraphAnimator>("Scene.RandomIdleStateGraphAnimator");
}
template<>
Type Describe<scene::StateGraphEatingAnimator>() {
    return Class<scene::StateGraphEatingAnimator>("Scene.StateGraphEatingAnimator");
}
