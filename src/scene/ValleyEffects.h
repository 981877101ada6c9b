#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "engine/device/Sounds.h"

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

// The sounds of the valley, and the effects when a building reaches its next step or the last one opens.
class ValleyEffects final : public IInitialise {
public:
    ValleyEffects(Lifetime& scopeLife, ValleyScene& valley, economy::BuildingsUpgradeController& upgrades,
                  Sounds& sounds, shell::FarmSoundAccentController& accents, IRandom& random,
                  Maybe<managers::IManagerScenes> scenes, world::GameWorld& game,
                  foundation::ObjectPool& pool)
        : life(scopeLife),
          _valley(valley),
          _upgrades(upgrades),
          _sounds(sounds),
          _accents(accents),
          _random(random),
          _scenes(scenes),
          _game(game),
          _pool(pool) {}

    void OnInitialise() override;

    Lifetime& life;

private:
    void ShowOpened();
    void ShowStep(const economy::BuildingUpgraded& upgraded);

    ValleyScene& _valley;
    economy::BuildingsUpgradeController& _upgrades;
    Sounds& _sounds;
    shell::FarmSoundAccentController& _accents;
    IRandom& _random;
    Maybe<managers::IManagerScenes> _scenes;
    world::GameWorld& _game;
    foundation::ObjectPool& _pool;
};

}  // namespace scene
