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

bool IsInSight(const Object& target);  // and not just about to fade in

// Fits the bright hole around a target and its companion, with a rim. Cameras are for targets in the valley.
void PlaceAround(const Object& target, Object& hole, float rim, const Cameras* cameras,
                 const Object* companion = nullptr);

// Blocks the whole screen, or all of it but one button, over which it leaves a hole that follows the button.
// The last call to lock or unlock counts. While any of its unlockers exists, the lock gives way without being
// released: a window over the locked screen can be used. It also gives way when its button can't be tapped
// for long, so that nobody is ever stuck.
class LockScreenView final : public Component {
public:
    // Seconds until a locked screen gives way when its button can't be tapped.
    static constexpr float patience = 5;

    void Visit(Fields& f);

    void Lock();
    void Lock(Button& target);  // of the interface

    // For a button in the valley, where more than the button may stay bright, and taps there count for it.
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

    bool _locks = false;  // whether the screen is locked and nothing makes the lock give way
    bool _needLock = false;
    bool _hasTarget = false;
    Ref<const Object> _bright;
    Ref<const Object> _companion;
    const Cameras* _cameras = nullptr;  // of a target in the valley
    float _untappable = 0;              // for how long, in seconds
    std::vector<Ref<const Component>> _unlockers;
};

}  // namespace tutorial
