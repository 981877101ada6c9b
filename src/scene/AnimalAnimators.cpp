#include "scene/AnimalAnimators.h"

#include "engine/motion/Animator.h"
#include "foundation/Picks.h"
#include "world/Visuals.h"

namespace scene {

namespace {

constexpr EnumName legsNames[] = {{"NotAvailable", -1}, {"Hidden", 0}, {"Sitting", 1}, {"Standing", 2}};

}  // namespace

std::span<const EnumName> NamesOf(LegsType) { return legsNames; }

void RandomIdleStateGraphAnimator::Visit(Fields& f) {
    f("animator", _animator)("idles", _idles)("randomIdleTime", _randomIdleTime);
    f("legsVariant", legsVariant);
}

void RandomIdleStateGraphAnimator::UpdateLegsState() {
    if (legsVariant != LegsType::NotAvailable && _legsVariantSet != legsVariant) {
        _legsVariantSet = legsVariant;
        _animator->SetInt("legs", static_cast<int>(legsVariant));
    }
}

float RandomIdleStateGraphAnimator::PlayRandomIdle(Entity entity) {
    if (_idles.empty() || entity.Has<world::CustomAnimActive>()) {
        return 0;
    }
    _animator->SetTrigger(foundation::RandomItem(_idles, _random));
    return _random.Float(_randomIdleTime.x, _randomIdleTime.y);
}

void BeeHideOnIdle::Visit(Fields& f) { f("animators", _animators)("idleStateName", _idleStateName); }

void BeeHideOnIdle::Created() {
    for (const Ref<Animator>& animator : _animators) {
        const auto show = [this, bee = Ref<Object>(animator->Owner())](bool visible) {
            return [this, bee, visible](const std::string& state) {
                if (bee && state == _idleStateName) {
                    bee->alpha = visible ? 1 : 0;
                }
            };
        };
        animator->entered.Subscribe(life, show(false));
        animator->exited.Subscribe(life, show(true));
    }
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
Type Describe<scene::BeeHideOnIdle>() {
    return Class<scene::BeeHideOnIdle>("Scene.BeeHideOnIdle");
}
template<>
Type Describe<scene::StateGraphEatingAnimator>() {
    return Class<scene::StateGraphEatingAnimator>("Scene.StateGraphEatingAnimator");
}
