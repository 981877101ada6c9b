#pragma once

#include "shelter/WaveGroups.h"

namespace shelter {

struct UnitAnimationPair;

// Lets the units throw things at the zombies. This is only for show: the runner counts the damage.
class Shots {
public:
    Shots(ShelterView& view, const WaveGroups& zombies, foundation::ObjectPool& pool, IRandom& random)
        : _view(view), _zombies(zombies), _pool(pool), _random(random) {}

    void Fire(const UnitAnimationPair& unit);

private:
    struct Target {
        Vec2 position;
        float scale;
    };
    Target TargetOn(const Object& zombie, float from) const;
    void Land(Object& shot, Figure& zombie, const std::string& reaction);

    ShelterView& _view;
    const WaveGroups& _zombies;
    foundation::ObjectPool& _pool;
    IRandom& _random;
};

}  // namespace shelter
