#pragma once

#include "engine/core/Promise.h"
#include "engine/stage/ViewFiller.h"

namespace scene {

class TrainViewController;

// Sends the train on its way when the station begins a trip.
class TrainProductionStateAnimator final : public Component {
public:
    void Visit(Fields& f);

    Promise<> PlayTrainAnimation(float timerCurrent) const;  // with the seconds that are left

private:
    Ref<TrainViewController> _view;
};

}  // namespace scene
