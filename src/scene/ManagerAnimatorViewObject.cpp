#include "scene/ManagerAnimatorViewObject.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "engine/stage/ViewFiller.h"

namespace scene {

namespace {

// Seconds between two small movements of a manager beside a building.
constexpr int shortestRest = 3;
constexpr int longestRest = 9;

}  // namespace

void ManagerAnimatorViewObject::Visit(Fields& f) {
    f("glow", _glow)("animator", _animator)("randomIdleCount", _randomIdleCount);
}

void ManagerAnimatorViewObject::PlayActive() {
    _glow->Play();
    _animator->SetInt("Idle", 0);
    _animator->SetBool("Active", true);
    WaitForIdle();
}

void ManagerAnimatorViewObject::PlayNormal() { Rest(); }
void ManagerAnimatorViewObject::PlayCooldown() { Rest(); }

void ManagerAnimatorViewObject::Rest() {
    _glow->Stop();
    _nextIdle.Kill();
    _animator->SetInt("Idle", 0);
    _animator->SetBool("Active", false);
}

void ManagerAnimatorViewObject::WaitForIdle() {
    _nextIdle.Kill();
    _nextIdle = Tween::Delay(Owner(), static_cast<float>(_random.Int(shortestRest, longestRest)), [this] {
        _animator->SetInt("Idle", _random.Int(1, _randomIdleCount));
        _animator->SetTrigger("PlayRandom");
        WaitForIdle();
    });
}

}  // namespace scene

template<>
Type Describe<scene::ManagerAnimatorViewObject>() {
    return Class<scene::ManagerAnimatorViewObject>("Scene.ManagerAnimatorViewObject");
}
