#pragma once

#include "engine/core/Promise.h"
#include "engine/entity/Entity.h"
#include "engine/stage/ViewFiller.h"

class Animator;

namespace scene {

// The farmer in the yard. He has three figures: at rest, coming towards us and going away.
class FarmerViewObject final : public Component {
public:
    void Visit(Fields& f);

    // The speed of everything he does: he takes less time when the farm is faster.
    void SetAnimSpeed(float speed) { _animSpeed = speed; }

    Promise<> MoveToGrain(Vec2 target);
    Promise<> GatherFood();
    Promise<> MoveToAnimals(Vec2 target);
    Promise<> PourGrain();

private:
    void Created() override { Rest(); }
    void Rest();
    Promise<> Walk(Ref<Animator> figure, Vec2 target);
    Promise<> Work(Ref<Animator> figure, const char* trigger, float seconds);
    void ShowOnly(const Ref<Animator>& figure) const;

    Ref<Animator> _idle;
    Ref<Animator> _front;
    Ref<Animator> _back;
    float _animSpeed = 1;
};

}  // namespace scene
