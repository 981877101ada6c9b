#include "states/FarmTouch.h"

#include "engine/core/Needs.h"
#include "engine/stage/Loop.h"
#include "states/IdleHints.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

namespace states {

void FarmTouch::Update() {
    for (const Finger& finger : _loop.touch.Fingers()) {
        _hints.Touch();
        if (finger.lifted && !finger.drags && !finger.overUi) {
            _input.Replace<world::TapOnGame>(_loop.cameras.world.ScreenToWorld(finger.position));
        }
    }
}

}  // namespace states

template<>
Type Describe<states::FarmTouch>() {
    return Class<states::FarmTouch>("States.FarmTouch").Needs<states::IdleHints, world::InputWorld, Loop>();
}
