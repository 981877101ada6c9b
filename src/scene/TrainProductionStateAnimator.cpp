#include "scene/TrainProductionStateAnimator.h"

#include "scene/TrainViewController.h"

namespace scene {

void TrainProductionStateAnimator::Visit(Fields& f) { f("view", _view); }

Promise<> TrainProductionStateAnimator::PlayTrainAnimation(float timerCurrent) const {
    _view->Reset();
    return _view->PlayAnimation(timerCurrent);
}

}  // namespace scene

template<>
Type Describe<scene::TrainProductionStateAnimator>() {
    return Class<scene::TrainProductionStateAnimator>("Scene.TrainProductionStateAnimator");
}
