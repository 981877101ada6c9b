#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/Component.h"

#include <vector>

class Button;
class Fields;
struct Cameras;

namespace tutorial {

class TouchRelay;

// Keeps the player from everything, or from everything but one button, over which it leaves a hole. Whoever
// locks or unlocks last is right. It gives way, without being released, to each component that is an unlocker
// and still exists: a window over the locked screen can be used.
class LockScreenView final : public Component {
public:
    void Visit(Fields& f);

    void Lock();
    void Lock(Button& target);                                       // of the interface
    void LockByWorldButton(Button& target, const Cameras& cameras);  // one that stands in the valley
    void Unlock();

    void AddUnlocker(const Component& unlocker);
    void RemoveUnlocker(const Component& unlocker);

private:
    void Created() override { Refresh(); }
    void Refresh();
    void LockAround(Button& target, const Matrix& toRoot);

    Ref<TouchRelay> _eventTrigger;
    Ref<Object> _eventTriggerTransform;  // the hole with its rim
    float _rim = 0;

    bool _needLock = false;
    std::vector<Ref<const Component>> _unlockers;
};

}  // namespace tutorial
