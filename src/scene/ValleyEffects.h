#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "engine/device/Sounds.h"

struct Cameras;
class IRandom;

namespace economy {
class BuildingsUpgradeController;
struct BuildingUpgraded;
}  // namespace economy
namespace foundation {
class ObjectPool;
}
namespace managers {
class IManagerScenes;
}

namespace shell {
class FarmSoundAccentController;
}
namespace world {
class GameWorld;
}

namespace scene {

class ValleyScene;

// What one hears of the valley, and what flies about when a building reaches its next step.
class ValleyEffects final : public IInitialise, public ILateTick {
public:
    ValleyEffects(Lifetime& life, ValleyScene& valley, economy::BuildingsUpgradeController& upgrades,
                  Sounds& sounds, shell::FarmSoundAccentController& accents, const Cameras& cameras,
                  IRandom& random, Maybe<managers::IManagerScenes> scenes, world::GameWorld& game,
                  foundation::ObjectPool& pool);

    void OnInitialise() override;
    void OnLateTick(float seconds) override;

    Lifetime& life;

private:
    void ShowOpened();
    void ShowStep(const economy::BuildingUpgraded& upgraded);

    ValleyScene& _valley;
    economy::BuildingsUpgradeController& _upgrades;
    Sounds& _sounds;
    shell::FarmSoundAccentController& _accents;
    const Cameras& _cameras;
    IRandom& _random;
    Maybe<managers::IManagerScenes> _scenes;
    world::GameWorld& _game;
    foundation::ObjectPool& _pool;
    SoundLoop _wheels;
    bool _rolls = false;
};

}  // namespace scene
