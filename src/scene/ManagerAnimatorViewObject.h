#pragma once

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Component.h"

class Animator;
class Fields;
class ParticleSystem;

namespace scene {

// The manager beside a building: awake in a soft light, with a small movement every few seconds, or calm.
class ManagerAnimatorViewObject final : public Component {
public:
    void Visit(Fields& f);

    void Init() { PlayActive(); }
    void PlayActive();  // runs by itself whenever the object becomes active
    void PlayNormal();
    void PlayCooldown();

private:
    void Enabled() override { PlayActive(); }
    void Disabled() override { _nextIdle.Kill(); }
    void Rest();
    void WaitForIdle();

    Ref<ParticleSystem> _glow;
    Ref<Animator> _animator;
    int _randomIdleCount = 4;  // how many small movements there are
    Tween _nextIdle;
    Random _random{GetHandle().slot};
};

}  // namespace scene
