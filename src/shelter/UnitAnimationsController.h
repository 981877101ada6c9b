#pragma once

#include "engine/core/Signal.h"
#include "engine/core/Turns.h"

#include <string_view>
#include <vector>

class IRandom;

namespace foundation {
class ObjectPool;
}

namespace shelter {

class ShelterRunner;
class ShelterView;
class Shots;
class Unit;
class UnitsController;
struct UnitAnimationPair;

// Animates the defenders: they arrive when they are bought, shoot while the runner deals damage, and
// celebrate each level.
class UnitAnimationsController final : public IInitialise, public ITick {
public:
    UnitAnimationsController(Lifetime& scopeLife, ShelterView& view, UnitsController& units,
                             ShelterRunner& runner, Shots& shots, foundation::ObjectPool& pool,
                             IRandom& random);

    void OnInitialise() override;
    void OnTick(float seconds) override;

    Lifetime& life;

private:
    struct UnitAnimation {
        const UnitAnimationPair* pair;
        Unit* unit;
        bool shoots = false;
        float timeLeft = 0;  // of a clip that plays once
    };

    void Initialize(UnitAnimation& animation);
    void HandleEvent(const UnitAnimationPair& pair, std::string_view event);
    void HandleLevelChanged(UnitAnimation& animation) const;
    void UpdateAnimation(UnitAnimation& animation) const;
    static void PlayOnce(UnitAnimation& animation, std::string_view clip);

    ShelterView& _view;
    UnitsController& _units;
    ShelterRunner& _runner;
    Shots& _shots;
    foundation::ObjectPool& _pool;
    IRandom& _random;
    std::vector<UnitAnimation> _animations;
};

}  // namespace shelter
