#pragma once

#include "engine/core/Geometry.h"
#include "engine/entity/Entity.h"

struct Cameras;

namespace economy {
class LevelsService;
}

namespace foundation {
class ObjectPool;
}

namespace shell {
class DefinitionsHolder;
}

namespace world {
class GameWorld;
}

namespace managers {

// Shows a new step's factor over its farm, but below the controls at the top. Meanwhile the farm and the
// player's screen go on as usual.
class StepFactor {
public:
    StepFactor(world::GameWorld& game, const economy::LevelsService& levels,
               const shell::DefinitionsHolder& definitions, foundation::ObjectPool& pool,
               const Cameras& cameras)
        : _game(game), _levels(levels), _definitions(definitions), _pool(pool), _cameras(cameras) {}

    void Show(Entity building, int level) const;

private:
    float RoomOver(Vec2 ground) const;

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const shell::DefinitionsHolder& _definitions;
    foundation::ObjectPool& _pool;
    const Cameras& _cameras;
};

}  // namespace managers
