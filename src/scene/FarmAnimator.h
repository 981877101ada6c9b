#pragma once

#include "engine/core/Promise.h"
#include "engine/core/Random.h"
#include "engine/stage/ViewFiller.h"
#include "scene/Capabilities.h"

namespace scene {

class FarmViewObject;
class FarmerViewObject;

// The farmer at work: he feeds the animals before each round of production. Then the goods come into their
// box.
class FarmAnimator final : public Component, public IProductionAnimator {
public:
    void Visit(Fields& f);

    // Another start while he is at work changes nothing, and the end of the pause doesn't interrupt him.
    void PlayProductionStart(BuildingsViewController& views, Entity entity, float remainTime,
                             float totalTime) override;
    void PlayProductionStop() override {}

private:
    Promise<> Feed(std::vector<Entity> animals, float speed);
    Promise<> ShowFood();
    Promise<> Eat(Entity animal);
    Promise<> Wait(float seconds);

    Ref<FarmViewObject> _farm;
    OptionalRef<FarmerViewObject> _farmer;
    OptionalRef<Object> _animalsPos;
    OptionalRef<Object> _grainPos;
    Promise<> _feeding;
    Random _random{GetHandle().slot};
};

}  // namespace scene
