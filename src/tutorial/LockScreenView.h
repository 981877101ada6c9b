#pragma once

#include "engine/stage/Component.h"

#include <vector>

class Button;
class Object;
class Fields;
class WindowView;
struct Cameras;

namespace tutorial {

class TouchRelay;

bool IsInSight(const Object& target);  // and not only about to fade in

// Puts what stays bright around a target and its companion, with a rim. With cameras for those in the valley.
void PlaceAround(const Object& target, Object& hole, float rim, const Cameras* cameras,
                 const Object* companion = nullptr);

// Keeps the player from everything, or from everything but one button, over which it leaves a hole that
// follows it. Whoever locks or unlocks last is right. It gives way, without being released, to each component
// that is an unlocker and still exists: a window over the locked screen can be used. It also gives way while
// its button can't be tapped for long, so that nobody is ever stuck.
class LockScreenView final : public Component {
public:
    // Seconds until a locked screen gives way when its button can't be tapped.
    static constexpr float patience = 5;

    void Visit(Fields& f);

    void Lock();
    void Lock(Button& target);  // of the interface

    // One that stands in the valley, where more than the button may stay bright and mean it.
    void LockByWorldButton(Button& target, const Object& bright, const Object* companion,
                           const Cameras& cameras);
    void Unlock();
    bool IsLocked() const { return _needLock; }

    void AddUnlocker(const Component& unlocker);
    void RemoveUnlocker(const Component& unlocker);

private:
    void Created() override { Refresh(); }
    void LateUpdate(float deltaTime) override;
    void Refresh();
    void LockAround(Button& target, const Object& bright, const Object* companion, const Cameras* cameras);
    void Follow();

    Ref<WindowView> _shield;  // takes all touches
    Ref<WindowView> _hole;    // the bright button, and the dark screen around it
    Ref<TouchRelay> _eventTrigger;
    float _rim = 0;

    bool _locks = false;  // nobody makes it give way
    bool _needLock = false;
    bool _hasTarget = false;
    Ref<const Object> _bright;
    Ref<const Object> _companion;
    const Cameras* _cameras = nullptr;  // of a target in the valley
    float _untappable = 0;              // for how long, in seconds
    std::vector<Ref<const Component>> _unlockers;
};

}  // namespace tutorial
