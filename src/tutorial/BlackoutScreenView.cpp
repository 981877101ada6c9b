#include "tutorial/BlackoutScreenView.h"

#include "tutorial/LockScreenView.h"

namespace tutorial {

void BlackoutScreenView::Visit(Fields& f) { f("hole", _hole)("rim", _rim); }

void BlackoutScreenView::ShowAround(const Object& target) {
    _target = target;
    Show();
}

void BlackoutScreenView::LateUpdate(float) {
    if (_target) {
        PlaceAround(*_target, *_hole, _rim, nullptr);
    }
}

}  // namespace tutorial

template<>
Type Describe<tutorial::BlackoutScreenView>() {
    return Class<tutorial::BlackoutScreenView>("Tutorial.BlackoutScreenView");
}
