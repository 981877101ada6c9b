#include "tutorial/LockScreenView.h"

#include "engine/stage/Camera.h"
#include "engine/stage/Image.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewFiller.h"
#include "engine/stage/WindowView.h"
#include "tutorial/TouchRelay.h"

#include <algorithm>
#include <utility>

namespace tutorial {

bool IsInSight(const Object& target) {
    float alpha = 1;
    for (const Object* one = &target; one; one = one->Parent()) {
        alpha *= one->alpha * one->pose.alpha;
    }
    return alpha > 0 && target.ActiveInHierarchy();
}

void PlaceAround(const Object& target, Object& hole, float rim, const Cameras* cameras,
                 const Object* companion) {
    const Matrix toParent = hole.Parent()->ToRoot().Inverse() * (cameras ? cameras->WorldToUi() : Matrix());
    const auto areaOf = [&toParent](const Object& object) {
        return Bounds(toParent * object.ToRoot(), object.Bounds());
    };
    const Rect area = companion ? Union(areaOf(target), areaOf(*companion)) : areaOf(target);
    hole.place = {.position = area.Center(), .size = area.Size() + Vec2{2, 2} * rim};
}

void LockScreenView::Visit(Fields& f) {
    f("shield", _shield)("eventTriggerTransform", _hole)("eventTrigger", _eventTrigger);
    f("rim", _rim);
}

void LockScreenView::Lock() {
    _needLock = true;
    _hasTarget = false;
    _eventTrigger->target = nullptr;
    _hole->Hide(false);
    Refresh();
}

void LockScreenView::Lock(Button& target) { LockAround(target, target.Owner(), nullptr, nullptr); }

void LockScreenView::LockByWorldButton(Button& target, const Object& bright, const Object* companion,
                                       const Cameras& cameras) {
    LockAround(target, bright, companion, &cameras);
}

void LockScreenView::LockAround(Button& target, const Object& bright, const Object* companion,
                                const Cameras* cameras) {
    _needLock = _hasTarget = true;
    _bright = bright;
    _companion = companion;
    _cameras = cameras;
    _untappable = 0;
    _eventTrigger->target = target;
    Follow();
    Refresh();
    _hole->Show(false);
}

void LockScreenView::Follow() {
    if (_bright) {
        PlaceAround(*_bright, _hole->Owner(), _rim, _cameras, _companion.Get());
    }
}

void LockScreenView::LateUpdate(float deltaTime) {
    if (!_needLock || !_hasTarget) {
        return;
    }
    const Button* target = _eventTrigger->target.Get();
    const bool canBeTapped = target && target->CanBeTapped();
    _untappable = canBeTapped ? 0 : _untappable + deltaTime;
    Follow();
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
    const bool locks = _needLock && _unlockers.empty() && !isHopeless;
    if (std::exchange(_locks, locks) == locks) {
        return;
    }
    if (locks) {
        _shield->Show(false);
    } else {
        _shield->Hide(false);
    }
    // While the dark fades out, it blocks no taps.
    for (Image* part : _shield->Owner().FindAllInChildren<Image>(Object::Inactive::Include)) {
        part->SetSolid(locks);
    }
}

}  // namespace tutorial

template<>
Type Describe<tutorial::LockScreenView>() {
    return Class<tutorial::LockScreenView>("Tutorial.LockScreenView");
}
