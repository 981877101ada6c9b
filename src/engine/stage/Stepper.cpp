#include "engine/stage/Stepper.h"

#include "engine/core/Failure.h"

#include <utility>

void Stepper::Join(StepList& list) {
    if (_list != &list) {
        Leave();
        _list = &list;
        _index = list._steppers.size();
        list._steppers.push_back(this);
    }
}

void Stepper::Leave() {
    if (_list) {
        _list->_steppers[_index] = nullptr;
        _list->_holes = true;
        _list = nullptr;
    }
}

StepList::~StepList() {
    for (std::size_t i = 0; i < _steppers.size(); ++i) {
        if (Stepper* stepper = std::exchange(_steppers[i], nullptr)) {
            stepper->_list = nullptr;
            stepper->ListEnded();
        }
    }
}

void StepList::Step(StepTime time) {
    const std::size_t count = _steppers.size();
    for (std::size_t i = 0; i < count; ++i) {
        if (Stepper* stepper = _steppers[i]) {
            Guarded("an animation", [&] { stepper->Step(time); });
        }
    }
    if (std::exchange(_holes, false)) {
        std::erase(_steppers, nullptr);
        for (std::size_t i = 0; i < _steppers.size(); ++i) {
            _steppers[i]->_index = i;
        }
    }
}
