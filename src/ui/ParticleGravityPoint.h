#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/stage/Component.h"

class Fields;
class ParticleSystem;

namespace ui {

// Lets coins, gems or pies fly to a counter: pulls the particles of its object to a point, more and more
// strongly. On their way they turn, through all pictures of the system, and vanish where they arrive.
class ParticleGravityPoint final : public Component {
public:
    void Visit(Fields& f);

    // Throws `objectCount` particles, but at least one and no more than the system's own burst. The target is
    // in the root's coordinates. Done when the system's duration is over.
    Promise<> Play(Vec2 target, int objectCount);

    Signal<> arrived;  // once for each

private:
    void LateUpdate(float deltaTime) override;

    Ref<ParticleSystem> _ps;
    float _forceScale = 1;  // how fast they fly: see `CurrencyBurst.view`
    bool _isFlying = false;
    Vec2 _target;  // in the emitter's coordinates
};

}  // namespace ui
