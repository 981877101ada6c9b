#include "tutorial/LockScreenView.h"

#include "engine/stage/Camera.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewFiller.h"
#include "tutorial/TouchRelay.h"

#include <algorithm>

namespace tutorial {

void LockScreenView::Visit(Fields& f) {
    f("eventTrigger", _eventTrigger)("eventTriggerTransform", _eventTriggerTransform)("rim", _rim);
}

void LockScreenView::Lock() {
    _needLock = true;
    _eventTrigger->target = nullptr;
    _eventTriggerTransform->SetActive(false);
    Refresh();
}

void LockScreenView::Lock(Button& target) { LockAround(target, target.Owner().ToRoot()); }

void LockScreenView::LockByWorldButton(Button& target, const Cameras& cameras) {
    LockAround(target, cameras.ui.ToScreen().Inverse() * cameras.world.ToScreen() * target.Owner().ToRoot());
}

void LockScreenView::LockAround(Button& target, const Matrix& toRoot) {
    _needLock = true;
    _eventTrigger->target = target;
    Object& hole = *_eventTriggerTransform;
    const Rect area = Bounds(hole.Parent()->ToRoot().Inverse() * toRoot, target.Owner().Bounds());
    hole.place = {.position = area.Center(), .size = area.Size() + Vec2{2, 2} * _rim};
    hole.SetActive(true);
    Refresh();
}

void LockScreenView::Unlock() {
    _needLock = false;
    _eventTrigger->target = nullptr;
    Refresh();
}

void LockScreenView::AddUnlocker(const Component& unlocker) {
    RemoveUnlocker(unlocker);
    _unlockers.emplace_back(unlocker);
    Refresh();
}

void LockScreenView::RemoveUnlocker(const Component& unlocker) {
    std::erase(_unlockers, Ref(unlocker));
    Refresh();
}

void LockScreenView::Refresh() {
    std::erase_if(_unlockers, [](const Ref<const Component>& one) { return !one; });
    Owner().SetActive(_needLock && _unlockers.empty());
}

}  // namespace tutorial

template<>
Type Describe<tutorial::LockScreenView>() {
    return Class<tutorial::LockScreenView>("Tutorial.LockScreenView");
}
