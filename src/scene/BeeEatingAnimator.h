#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

#include <memory>

class Animator;

namespace scene {

// A bee flies to the trough of its farm, eats, and flies back to where it came from.
class BeeEatingAnimator final : public Component, public IEatAnimator {
public:
    void Visit(Fields& f);

    Promise<> PlayEat(Entity entity) override;  // one meal at a time

private:
    void Disabled() override;
    Promise<> Eat(Lifetime& meal);
    Promise<> TakeOff();
    Vec2 FindMeal() const;
    Promise<> Fly(float from, float to);
    void Land();

    Ref<Animator> _animator;
    float _flyingDuration = .5f;  // seconds that the flight to the trough or back takes

    std::unique_ptr<Lifetime> _eating;
    Promise<> _done;
    Entity _entity;
    Tween _flight;
    Vec2 _meal;
    Vec2 _restPosition;
    Vec2 _restScale;
};

}  // namespace scene
