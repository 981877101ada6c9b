#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/stage/Component.h"

class Fields;
class ParticleSystem;

namespace ui {

// Lets coins, gems or pies fly to a counter: draws the particles of its object to a point, ever more
// strongly. They turn on their way, through all pictures that the system has, and vanish where they arrive.
class ParticleGravityPoint final : public Component {
public:
    void Visit(Fields& f);

    // Throws so many, but at least one and no more than the system's own burst. The target is a place in the
    // root's measure. Done when the time of the system is over.
    Promise<> Play(Vec2 target, int objectCount);

    Signal<> arrived;  // once for each

private:
    void LateUpdate(float deltaTime) override;

    Ref<ParticleSystem> _ps;
    float _forceScale = 1;  // how fast they fly: see `CurrencyBurst.view`
    bool _isFlying = false;
    Vec2 _target;  // in the emitter's measure
};

}  // namespace ui
