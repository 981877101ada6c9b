#include "scene/FarmAnimator.h"

#include "engine/motion/Tween.h"
#include "scene/BuildingsViewController.h"
#include "scene/FarmViewObject.h"
#include "scene/FarmerViewObject.h"
#include "scene/VisualsExtensions.h"
#include "world/Visuals.h"

namespace scene {

namespace {

constexpr float precycleDuration = 4;  // seconds that the steps of the scene were made for
constexpr float foodSeconds = 1;       // that food stays in the trough

}  // namespace

void FarmAnimator::Visit(Fields& f) {
    f("farm", _farm)("farmer", _farmer)("animalsPos", _animalsPos)("grainPos", _grainPos);
}

void FarmAnimator::PlayProductionStart(BuildingsViewController& views, Entity entity, float,
                                       float totalTime) {
    if (_feeding.Pending() || !_farmer || !_animalsPos || !_grainPos || totalTime <= 0) {
        return;
    }
    const world::BuildingRef* building = entity.Try<world::BuildingRef>();
    _feeding = Feed(building ? views.GetEatingAnimators(building->buildingNumber) : std::vector<Entity>(),
                    precycleDuration / totalTime);
}

Promise<> FarmAnimator::Feed(std::vector<Entity> animals, float speed) {
    const Vec2 animalsPos = _animalsPos->place.position;
    _farmer->Owner().place.position = animalsPos;
    _farmer->SetAnimSpeed(speed);
    co_await _farmer->MoveToGrain(_grainPos->place.position);
    co_await _farmer->GatherFood();
    co_await _farmer->MoveToAnimals(animalsPos);
    co_await _farmer->PourGrain();
    ShowFood();
    _farm->BringProduct(speed);
    for (const Entity animal : animals) {
        Eat(animal);
    }
}

Promise<> FarmAnimator::ShowFood() {
    _farm->SetFoodVisible(true, true);
    co_await Wait(foodSeconds);
    _farm->SetFoodVisible(false, true);
}

// The animals don't all start at the same moment.
Promise<> FarmAnimator::Eat(Entity animal) {
    co_await Wait(_random.Float(.25f, .5f));
    if (IsActive(animal)) {
        co_await animal.Get<world::EatAnimator>().animator->PlayEat(animal);
    }
}

Promise<> FarmAnimator::Wait(float seconds) { return Tween::Sequence(Owner()).Wait(seconds).Finished(); }

}  // namespace scene

template<>
Type Describe<scene::FarmAnimator>() {
    return Class<scene::FarmAnimator>("Scene.FarmAnimator");
}
