#pragma once

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Component.h"

class Animator;
class Fields;
class ParticleSystem;

namespace scene {

// Who looks after a building: awake in a soft light, with something small to do every few seconds, or calm.
class ManagerAnimatorViewObject final : public Component {
public:
    void Visit(Fields& f);

    void Init() { PlayActive(); }
    void PlayActive();  // by itself whenever somebody can see it
    void PlayNormal();
    void PlayCooldown();

private:
    void Enabled() override { PlayActive(); }
    void Disabled() override { _nextIdle.Kill(); }
    void Rest();
    void WaitForIdle();

    Ref<ParticleSystem> _glow;
    Ref<Animator> _animator;
    int _randomIdleCount = 4;  // small things that a manager can do
    Tween _nextIdle;
    Random _random{GetHandle().slot};
};

}  // namespace scene
