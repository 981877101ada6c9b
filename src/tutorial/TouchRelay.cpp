#include "tutorial/TouchRelay.h"

namespace tutorial {

void TouchRelay::Pressed(const Finger& finger) {
    if (target && target->IsEnabled()) {
        static_cast<ITouchable&>(*target).Pressed(finger);
    }
}

void TouchRelay::Released(const Finger& finger, bool over) {
    if (target && target->IsEnabled()) {
        static_cast<ITouchable&>(*target).Released(finger, over);
    }
}

void TouchRelay::TouchLost() {
    if (target) {
        static_cast<ITouchable&>(*target).TouchLost();
    }
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TouchRelay>() {
    return Class<tutorial::TouchRelay>("Tutorial.TouchRelay");
}
