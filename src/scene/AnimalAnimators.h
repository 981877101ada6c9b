#pragma once

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

#include <string>
#include <vector>

class Animator;

namespace scene {

// Lets an animal look around, shake itself or whatever else it does when it has nothing to do.
class RandomIdleStateGraphAnimator final : public Component, public IRandomIdleAnimator {
public:
    void Visit(Fields& f);

    float PlayRandomIdle(Entity entity) override;

private:
    Ref<Animator> _animator;
    std::vector<std::string> _idles;  // triggers
    Vec2 _randomIdleTime{3, 10};
    Random _random{GetHandle().slot};
};

// Lets it eat for a while.
class StateGraphEatingAnimator final : public Component, public IEatAnimator {
public:
    static constexpr float eatingSeconds = 1.5f;

    void Visit(Fields& f);

    Promise<> PlayEat(Entity entity) override;

private:
    void SetEating(Entity entity, bool isEating) const;

    Ref<Animator> _animator;
    Tween _eating;
};

}  // namespace scene
