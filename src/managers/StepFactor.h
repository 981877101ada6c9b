#pragma once

#include "engine/entity/Entity.h"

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

// Shows over a farm how much a new step multiplies. The farm lives on under it, and so does the player's
// screen.
class StepFactor {
public:
    StepFactor(world::GameWorld& game, const economy::LevelsService& levels,
               const shell::DefinitionsHolder& definitions, foundation::ObjectPool& pool)
        : _game(game), _levels(levels), _definitions(definitions), _pool(pool) {}

    void Show(Entity building, int level) const;

private:
    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const shell::DefinitionsHolder& _definitions;
    foundation::ObjectPool& _pool;
};

}  // namespace managers
