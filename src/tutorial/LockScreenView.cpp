#include "tutorial/LockScreenView.h"

#include "engine/stage/Camera.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewFiller.h"
#include "tutorial/TouchRelay.h"

#include <algorithm>

namespace tutorial {

void PlaceAround(const Object& target, Object& hole, float rim, const Cameras* cameras) {
    Matrix toRoot = target.ToRoot();
    if (cameras) {
        toRoot = cameras->WorldToUi() * toRoot;
    }
    const Rect area = Bounds(hole.Parent()->ToRoot().Inverse() * toRoot, target.Bounds());
    hole.place = {.position = area.Center(), .size = area.Size() + Vec2{2, 2} * rim};
}

void LockScreenView::Visit(Fields& f) {
    f("shield", _shield)("eventTrigger", _eventTrigger)("eventTriggerTransform", _eventTriggerTransform);
    f("rim", _rim);
}

void LockScreenView::Lock() {
    _needLock = true;
    _hasTarget = false;
    _eventTrigger->target = nullptr;
    _eventTriggerTransform->SetActive(false);
    Refresh();
}

void LockScreenView::Lock(Button& target) { LockAround(target, nullptr); }

void LockScreenView::LockByWorldButton(Button& target, const Cameras& cameras) {
    LockAround(target, &cameras);
}

void LockScreenView::LockAround(Button& target, const Cameras* cameras) {
    _needLock = _hasTarget = true;
    _cameras = cameras;
    _untappable = 0;
    _eventTrigger->target = target;
    _eventTriggerTransform->SetActive(true);
    Follow(target);
    Refresh();
}

void LockScreenView::Follow(const Button& target) {
    PlaceAround(target.Owner(), *_eventTriggerTransform, _rim, _cameras);
}

void LockScreenView::LateUpdate(float deltaTime) {
    if (!_needLock || !_hasTarget) {
        return;
    }
    const Button* target = _eventTrigger->target.Get();
    const bool canBeTapped = target && target->IsEnabled() && target->IsInteractable();
    _untappable = canBeTapped ? 0 : _untappable + deltaTime;
    if (target) {
        Follow(*target);
    }
    Refresh();
}

void LockScreenView::Unlock() {
    _needLock = _hasTarget = false;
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
    const bool isHopeless = _hasTarget && _untappable >= patience;
    _shield->SetActive(_needLock && _unlockers.empty() && !isHopeless);
}

}  // namespace tutorial

template<>
Type Describe<tutorial::LockScreenView>() {
    return Class<tutorial::LockScreenView>("Tutorial.LockScreenView");
}
