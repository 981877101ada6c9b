#include "scene/FarmerViewObject.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "scene/Shown.h"

namespace scene {

namespace {

// In seconds at a speed of 1.
constexpr float gatherFoodTime = 1.3333f;  // the farmer takes food with his fork
constexpr float pourGrainTime = 1.25f;     // he fills the trough
constexpr float walkTime = .6f;            // how long he walks between them

}  // namespace

void FarmerViewObject::Visit(Fields& f) { f("idle", _idle)("front", _front)("back", _back); }

Promise<> FarmerViewObject::MoveToGrain(Vec2 target) { return Walk(_front, target); }
Promise<> FarmerViewObject::GatherFood() { return Work(_front, "scoop", gatherFoodTime); }
Promise<> FarmerViewObject::MoveToAnimals(Vec2 target) { return Walk(_back, target); }
Promise<> FarmerViewObject::PourGrain() { return Work(_back, "pour", pourGrainTime); }

Promise<> FarmerViewObject::Walk(Ref<Animator> figure, Vec2 target) {
    ShowOnly(figure);
    figure->SetBool("moving", true);
    co_await Tween(MoveTo(Owner(), target, walkTime / _animSpeed, Ease::Linear)).Finished();
    figure->SetBool("moving", false);
    Rest();
}

Promise<> FarmerViewObject::Work(Ref<Animator> figure, const char* trigger, float seconds) {
    ShowOnly(figure);
    figure->SetTrigger(trigger);
    co_await Tween::Sequence(Owner()).Wait(seconds / _animSpeed).Finished();
    Rest();
}

void FarmerViewObject::Rest() { ShowOnly(_idle); }

void FarmerViewObject::ShowOnly(const Ref<Animator>& figure) const {
    for (const Ref<Animator>& one : {_idle, _front, _back}) {
        Show(one, one == figure);
        one->timeScale = one == _idle ? 1 : _animSpeed;
    }
}

}  // namespace scene

template<>
Type Describe<scene::FarmerViewObject>() {
    return Class<scene::FarmerViewObject>("Scene.FarmerViewObject");
}
