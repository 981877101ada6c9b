#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Promise.h"
#include "engine/core/Turns.h"
#include "engine/motion/Tween.h"

class IRandom;

namespace world {
class EcsWorlds;
}

namespace offers {

class HeliBonusView;

// Lets a helicopter fly over the farm, where the player can catch it. Only the developers' console calls Fly.
class HeliBonusController final : public IInitialise {
public:
    HeliBonusController(Lifetime& scopeLife, HeliBonusView& view, const world::EcsWorlds& worlds,
                        IRandom& random);

    void OnInitialise() override;

    Callback<void()> onClick;  // once, for the present flight

    Promise<> Fly(float seconds);  // done when it has left the screen or was caught
    void Stop();

    Lifetime& life;

private:
    void HandleClick();

    Ref<HeliBonusView> _view;
    const world::EcsWorlds& _worlds;
    IRandom& _random;
    Deferred<> _flight;
    Tween _tween;
};

}  // namespace offers
