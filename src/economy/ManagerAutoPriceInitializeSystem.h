#pragma once

#include "engine/entity/System.h"

namespace world {
class GameWorld;
}

namespace economy {

// What the manager costs who lets a building run by itself. The price is computed once, when all that
// multiplies it is known, and stays.
class ManagerAutoPriceInitializeSystem final : public ReactiveSystem {
public:
    explicit ManagerAutoPriceInitializeSystem(world::GameWorld& game);

    void InitializeAfterSystemsUpdated();  // after the first passes of a level

private:
    bool Filter(Entity building) const override;
    void React(std::span<const Entity> buildings) override;
    static void SetPrice(Entity building);

    Group& _buildings;
    bool _started = false;
};

}  // namespace economy
